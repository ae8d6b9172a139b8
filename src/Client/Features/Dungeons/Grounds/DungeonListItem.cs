using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>A level of a species: locked, to be fought, or to be swept.</summary>
public sealed class DungeonListItem : Component
{
    const int MostRewards = 3;

    public Image listBG, speciesImg;
    public Text dungeonLevelText, powerTipsText;
    public RewardRow rewards;
    public Button sweepBtn, challengeBtn;
    public SceneObject emblem, currentBattleObj, firstChallengeObj, lockObj;

    Tab_SpeciesDungeon mDungeonData = null!;

    public Action<Tab_SpeciesDungeon>? sweepClickHandler { get; set; }

    public Action<Tab_SpeciesDungeon>? challengeClickHandler { get; set; }

    /// <param name="next">The place in the ladder of the first level that is not won.</param>
    /// <param name="record">The power of the strongest army of the species that has won.</param>
    public void SetState(Tab_SpeciesDungeon level, int next, long record)
    {
        mDungeonData = level;
        var (isLocked, isFirst) = (level.Sort > next, level.Sort == next);
        var canSweep = level.CanSweep(next, record);
        dungeonLevelText.Value = $"{level.Sort}";
        ViewHelper.ChangeSpriteTexture(speciesImg, $"dungeon_tab{level.DungeonType}");
        rewards.Show([.. ItemHelper.ParseItemStrToListItem(level.Reward).Take(MostRewards)]);
        listBG.Colour = isLocked ? GameConstant.sp_lock_color : Colour.White;
        emblem.SetGrey(isLocked);
        lockObj.Active = isLocked;
        currentBattleObj.Active = firstChallengeObj.Active = isFirst;
        (sweepBtn.Object.Active, challengeBtn.Object.Active) = (canSweep, !canSweep && !isLocked);
        challengeBtn.ChangeRole(isFirst ? "gold" : "blue");
        powerTipsText.Object.Active = level.Sort < next && !canSweep;
        powerTipsText.Value = I18N.T("ui_species_dungeon_lab_13", "num", level.RaidFighting);
    }

    protected override void OnCreated()
    {
        challengeBtn.OnClickWithSound(() => challengeClickHandler?.Invoke(mDungeonData));
        sweepBtn.OnClickWithSound(() => sweepClickHandler?.Invoke(mDungeonData));
    }
}
