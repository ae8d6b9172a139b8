/*
 * Shows a troop's race, power and stars at a place in the field that its caller sets, lifted by a
 * fixed offset. Drawing data without animation just sets the values; after a merge the power
 * counts up, the stars land and a timer then hides the title. All tweens have this title as owner,
 * so new data can stop them together.
 */
using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Above the troop in the player's hand: its power, its people, its stars. After a merge all three grow.</summary>
public sealed class SoldierTitle : FieldMark
{
    const float CountSeconds = 0.5f, SecondsBetweenStars = 0.3f, StarSeconds = 0.3f, MergeSeconds = 1.4f;

    static readonly Vector3 sAbove = new(0, 2, 2);

    public Text nameText, starNumText;
    public SceneObject star3Node, starNumNode;
    public Image raceImg;

    Vector3 mPlace;
    int mRankDataId;

    /// <summary>It shows a merge, and will go by itself.</summary>
    public bool IsCelebrating { get; private set; }

    protected override Vector3 Place => mPlace + sAbove;

    public static SoldierTitle? Make() => Show<SoldierTitle>(Res.PREFAB_SOLDIER_TITLE, 1);

    public void UpdateSoldierTitlePosWithWorldPos(Vector3 place)
    {
        mPlace = place;
        OnLateUpdate();
    }

    public void UpdateData(int rankDataId, bool playAnimation)
    {
        // The same rank is drawn again only to start a merge show or to end one that still runs.
        if (rankDataId == mRankDataId && !playAnimation && !IsCelebrating) return;
        // An earlier count must not write over this one.
        Tweens.Kill(this);
        (mRankDataId, IsCelebrating) = (rankDataId, playAnimation);
        var (level, power) = (RankIds.RankOf(rankDataId), RankIds.PowerOf(rankDataId));
        ViewHelper.ChangeSpriteTexture(raceImg,
            ViewHelper.GetRaceIconPath(TableManager.GetSoldiersByID(RankIds.UnitOf(rankDataId))?.Species ?? 0));
        nameText.Value = $"{power}";
        StarRow.Show(level, star3Node, starNumNode, starNumText);
        // A show that was stopped midway may have left stars at another size.
        starNumNode.Transform.LocalScale = Vector3.One;
        var stars = star3Node.Transform.Children;
        foreach (var star in stars) star.LocalScale = Vector3.One;
        if (!playAnimation) return;

        // This tween only waits, then hides the title. Killing it with the others also calls off
        // the hiding.
        Tweens.Run(MergeSeconds, _ => { }, owner: this).Completed = () => IsCelebrating = Object.Active = false;
        // The count starts from the power of the id one lower.
        var before = RankIds.PowerOf(rankDataId - 1);
        Tweens.Run(CountSeconds, t => nameText.Value = $"{(int)float.Lerp(before, power, t)}", Ease.Linear, this);
        if (starNumNode.Active) Land(starNumNode.Transform, 0);
        else
            for (var i = 0; i < level; i++) Land(stars[i], i * SecondsBetweenStars);
    }

    void Land(Transform star, float after)
    {
        star.LocalScale = Vector3.Zero;
        // The size goes from 2 down to 1 as t rises. The third star starts after 0.6 seconds and
        // is down at 0.9, well before the title goes.
        Tweens.Run(StarSeconds, t => star.LocalScale = new(2 - t), Ease.OutCubic, this).Delay = after;
    }
}
