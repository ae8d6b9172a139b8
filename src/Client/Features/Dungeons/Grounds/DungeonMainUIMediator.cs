/*
 * Runs the Proving Grounds page, where the species tabs share one list. A choice goes through
 * ChooseSpecies, which rebuilds the list only when the species differs from the one already built.
 * Rows take the next level and the record from the proxy as they are filled, and hand their clicks
 * back to Fight and Sweep.
 */
using OrvTable;

namespace OrvGame;

/// <summary>Lists the levels of the chosen species, to be fought or swept. It may be opened with a species.</summary>
public sealed class DungeonMainUIMediator() : DungeonPageMediator<DungeonMainUI>(sTexts)
{
    static readonly DungeonTexts sTexts = new("ui_species_dungeon_lab_03", "ui_species_dungeon_lab_04",
        "ui_species_dungeon_lab_15", "ui_species_dungeon_lab_16", "ui_species_dungeon_lab_17", "ui_species_dungeon_tips_19",
        "ui_species_dungeon_tips_18");

    // The species that is chosen, and the one whose list is built.
    SpeciesType mCurrentSelectType = SpeciesType.Human, mLastSelectType = SpeciesType.All;

    protected override DungeonProxy State => DungeonProxy.Instance;

    public override void OnRegister()
    {
        base.OnRegister();
        // The tabs must stand in the order of the enum: the first becomes Human, the second Orcs.
        foreach (var (i, tab) in View.speciesItemList.Index()) tab.SetState(SpeciesType.Human + i, ChooseSpecies);
    }

    protected override void OnOpened()
    {
        // Resetting the built species to All, which no tab stands for, makes ChooseSpecies rebuild
        // even if the same species was listed before.
        if (Data is SpeciesType species) (mCurrentSelectType, mLastSelectType) = (species, SpeciesType.All);
        ChooseSpecies(mCurrentSelectType);
    }

    protected override void Refresh()
    {
        foreach (var tab in View.speciesItemList) tab.Show(chosen: mCurrentSelectType);
        base.Refresh();
    }

    void ChooseSpecies(SpeciesType type)
    {
        foreach (var tab in View.speciesItemList) tab.Show(chosen: type);
        if (type == mLastSelectType) return;
        mCurrentSelectType = mLastSelectType = type;
        View.titleTipsText.Value = I18N.T("ui_species_dungeon_lab_09", "num", ViewHelper.GetRaceText((int)type));
        View.titleBg.Scene = $"dungeon_bg{(int)type}";
        FlushList((int)type);
    }

    // It begins with the best level that can be swept.
    void FlushList(int species)
    {
        var levels = TableManager.GetSpeciesDungeon().Values.Where(level => level.DungeonType == species)
            .OrderBy(level => level.Sort).ToList();
        View.listView.Fill(levels, (DungeonListItem row, Tab_SpeciesDungeon level) =>
        {
            (row.challengeClickHandler, row.sweepClickHandler) = (Fight, Sweep);
            row.SetState(level, State.GetCurrentLevel(species), State.GetCurrentMaxEFT(species));
        });
        // With 5 as the next level, a record of 1000 and raid powers of 300, 600, 900 and 1200 for
        // levels 1 to 4, the last match is index 2. No match gives -1, which Max turns into the
        // top of the list.
        View.listView.MoveTo(Math.Max(0, levels.FindLastIndex(level =>
            level.Sort < State.GetCurrentLevel(species) && level.RaidFighting < State.GetCurrentMaxEFT(species))));
    }

    void Fight(Tab_SpeciesDungeon level)
    {
        // A first challenge is free, so it skips the chance check. DungeonType counts from 1,
        // hence the minus 1: Orcs, as 2, give SpDungeon1 + 1.
        if (State.IsFirstChallenge(level) || CheckChance())
            Notify(Commands.LOAD_BATTLE, new LoadBattleInfo(level.Id, BattleType.SpDungeon1 + level.DungeonType - 1));
    }

    void Sweep(Tab_SpeciesDungeon level) => Purchase.BeforeFight(() => State.Sweep(level, ShowSwept));
}
