using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>The health of a hero, above its head, with its level and name.</summary>
public sealed class HPAdjuster : FieldMark
{
    const int Kept = 6;
    const float AboveHead = 1.5f, BelowFeet = 0.8f;

    // How much room each one takes on the canvas, and how fast it makes way.
    const float Width = 2.2f, Height = 0.56f, Haste = 8;

    // So far from the upper edge stand the buttons before a fight. Whoever has no room below them wears it at his feet.
    const float Buttons = 3;

    static readonly List<HPAdjuster> sShown = [];

    public Text lvText, nameText;
    public Slider slider;
    public Image lvImage;

    Member mOwner = null!;
    float mRaised;
    bool mIsAtFeet;

    protected override Vector3 Place =>
        mOwner.Body.Position + new Vector3(0, mIsAtFeet ? -BelowFeet : mOwner.Size.Y + AboveHead, 0);

    public static HPAdjuster? Show(Member hero)
    {
        if (Show<HPAdjuster>(Res.PREFAB_BATTLE_HPBAR, Kept) is not { } bar) return null;
        bar.mOwner = hero;
        bar.lvText.Value = $"{hero.Level}";
        bar.lvImage.Sprite = Sprites.Find(hero.Type == EntityType.Red ? "badge_level_red" : "badge_level");
        bar.lvImage.Object.Active = hero.Type == EntityType.Blue || !BattleKind.Of(hero.FightType).HidesEnemyLevels;
        bar.nameText.Value = I18N.T(hero.Table.Name);
        bar.slider.FillRect!.GetComponent<Image>()!.Sprite = Sprites.Find(hero.Type == EntityType.Red ? "bar_red" : "bar_green");
        bar.SetHpProgress(1);
        bar.mRaised = 0;
        bar.ShowName(false);
        bar.OnLateUpdate();
        return bar;
    }

    public void SetHpProgress(float progress) => slider.Value = progress;

    /// <summary>In a fight names would hide more than they tell.</summary>
    public void ShowName(bool visible) => nameText.Object.Active = visible;

    protected override void OnEnabled() => sShown.Add(this);

    protected override void OnDisabled() => sShown.Remove(this);

    // Two heroes in a duel: the bar of the farther one makes way upwards.
    protected override void OnLateUpdate()
    {
        mIsAtFeet = false;
        base.OnLateUpdate();
        mIsAtFeet = !Battle.Instance.Running && Transform.Position.Y > Screen.CanvasSize.Y / Screen.UnitsPerWorld / 2 - Buttons;
        if (mIsAtFeet) base.OnLateUpdate();
        var (place, needed) = (Transform.Position, 0f);
        foreach (var other in sShown)
        {
            if (other == this || other.mOwner.Position.Z >= mOwner.Position.Z) continue;
            var between = place - other.Transform.Position;
            if (MathF.Abs(between.X) < Width && MathF.Abs(between.Y) < Height) needed = MathF.Max(needed, Height - between.Y);
        }
        mRaised += (needed - mRaised) * MathF.Min(1, Haste * Time.Delta);
        Transform.Position = place + new Vector3(0, mRaised, 0);
    }
}
