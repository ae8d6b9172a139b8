using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>How good the war chest is: its level, what it earns, and stars for the way to its next level.</summary>
public sealed class IdleBoxTips : Component
{
    const float PopSeconds = .3f, PulseScale = 1.7f, StarSeconds = .25f, BetweenStars = .2f, Rest = .5f;

    public Text textLv;
    public List<ItemAmount> textCoinsNum;
    public List<Image> lvProgresses;
    public Button btnBg;
    public SceneObject idleBoxLvVfx;

    int? mOldLevel;

    /// <summary>
    /// Shows what the chest earns while this stage is next; at the road's end it is one beyond the last. What has changed since
    /// the last time happens before the player's eyes.
    /// </summary>
    public void RefreshUI(int level)
    {
        var before = mOldLevel ?? level;
        mOldLevel = level;
        Tweens.Kill(this);
        idleBoxLvVfx.Active = false;
        textLv.Transform.LocalScale = Vector3.One;
        SetContent(before);
        if (before != level) ShowChange(OfflineRewardData.LevelAt(OnRoad(before)), level);
    }

    static int OnRoad(int level) => Math.Min(level, TableManager.GetConfig().MaxLevel);

    void SetContent(int level)
    {
        var (rates, row) = HomePageGoldCollect.GetItemsPerHour(OnRoad(level));
        ShowLevel(row?.RewardLevel ?? 0);
        ItemAmount.ShowPerHour(textCoinsNum, rates);
        LightStars(level - (row?.LevelStart ?? level));
    }

    void ShowLevel(int boxLevel) => textLv.Value = I18N.T("ui_hero_level", "num", $"<size=56>{boxLevel}</size>");

    void LightStars(int count)
    {
        for (var i = 0; i < lvProgresses.Count; i++)
        {
            lvProgresses[i].Object.Active = i < count;
            lvProgresses[i].Transform.LocalScale = Vector3.One;
        }
    }

    // Within a level of the chest one more star lights up. With a new one the last star does, and then all go out.
    void ShowChange(int boxBefore, int level)
    {
        var change = Tweens.Sequence(this).Pause(Rest);
        var boxLevel = OfflineRewardData.LevelAt(OnRoad(level));
        if (boxLevel == boxBefore) change.Then(() =>
        {
            SetContent(level);
            Pop(lvProgresses.FindLast(star => star.Object.Active));
        });
        else if (boxLevel != boxBefore + 1) change.Then(() => SetContent(level));
        else
        {
            change.Then(() =>
            {
                LightStars(lvProgresses.Count);
                Pop(lvProgresses[^1]);
            }).Pause(Rest).Then(() =>
            {
                ShowLevel(boxLevel);
                var pulse = textLv.Transform.TweenScale(PulseScale, PopSeconds, Ease.InQuad, owner: this);
                pulse.Completed = () => textLv.Transform.TweenScale(Vector3.One, PopSeconds, owner: this);
            });
            foreach (var star in lvProgresses)
                change.Then(() => star.Transform.TweenScale(Vector3.Zero, StarSeconds, owner: this)).Pause(BetweenStars);
            change.Then(() =>
            {
                SetContent(level);
                idleBoxLvVfx.Active = true;
            });
        }
    }

    void Pop(Image? star)
    {
        if (star == null) return;
        star.Transform.LocalScale = Vector3.Zero;
        star.Transform.TweenScale(Vector3.One, PopSeconds, Ease.OutBack, owner: this);
    }
}
