/*
 * Gives the hunt page its stall button and draws the rows of its difficulties. SetState of the
 * base row stores the id before it calls ShowDifficulty, which looks up the hunt by that id.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>The page of the Beast Hunt.</summary>
public sealed class DailyBossMainUI : DungeonPage
{
    public Button btnStoneShop;
}

/// <summary>A hunt, with the head of its beast.</summary>
public sealed class DailyBossListItem : DailyListItem
{
    public RawImage bossAcatarImg;

    protected override string LockedKey => "ui_daily_boss_level_unlocklevel";

    protected override void ShowDifficulty()
    {
        var hunt = TableManager.GetDailyBossByID(mLevelDiffId)!;
        levelText.Value = I18N.T("ui_daily_boss_level_name", "num", hunt.Id);
        // BossHead must be a prefix as long as UnitFace followed by the unit's number: the slice
        // leaves "12" of prefix and 12, and int.Parse throws on anything else.
        var beast = UnitForms.Enemy(int.Parse(hunt.BossHead[AssetLoader.UnitFace.Length..]));
        bossAcatarImg.Texture = UnitFigures.Portrait(beast, PortraitCut.Face);
        rewards.Show(hunt.Reward);
    }
}
