using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>The health of a hero, above its head, with its level and name.</summary>
public sealed class HPAdjuster : FieldMark
{
    const string Path = "Assets/Dunmarch/OTA/Prefabs/Battle/prefab_battle_hpbar.prefab";
    const int Kept = 6;
    const float AboveHead = 1.5f;

    public Text lvText, nameText;
    public Slider slider;
    public SceneObject lvImage;

    Member mOwner = null!;

    protected override Vector3 Place => mOwner.Body.Position + new Vector3(0, mOwner.Size.Y + AboveHead, 0);

    public static HPAdjuster? Show(Member hero)
    {
        if (Show<HPAdjuster>(Path, Kept) is not { } bar) return null;
        bar.mOwner = hero;
        bar.lvText.Value = $"{hero.Level}";
        // The tower keeps to itself how strong its guards are.
        bar.lvImage.Active = hero.Type == EntityType.Blue || hero.FightType != BattleType.Tower;
        bar.nameText.Value = I18N.T(hero.Table.Name);
        bar.slider.FillRect!.GetComponent<Image>()!.Sprite = Sprites.Find(hero.Type == EntityType.Red ? "bar_red" : "bar_green");
        bar.SetHpProgress(1);
        bar.OnLateUpdate();
        return bar;
    }

    public void SetHpProgress(float progress) => slider.Value = progress;
}
