/*
 * Compares the blue and red side of the last duel on two pages, both drawn from the logs of
 * BattleLogSystem. Opening fills the header of each side and shows the overview with heroes and
 * sums; without an opponent, or outside PvP, it returns before it touches the view. The overview
 * toggle swaps the pages, and the toggles of the soldiers' page choose what both lists are ranked
 * by. When the battle's kind counts heroes as soldiers, the cards, the soldiers' sums and the
 * lists all follow that.
 */
using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>Compares the two sides of the last duel.</summary>
public sealed class BattleReportPvpUIMediator : UIBaseMediator<BattleReportPvpUI>
{
    public override string MediatorName => "battleReport";

    const int MostRows = 10;

    /// <summary>
    /// Paired with the overview's rows by position, so the order here must match theirs.
    /// </summary>
    static readonly (string Key, BattleLogAttribute Value)[] sSums =
    [
        ("ui_battle_report_lab_04", BattleLogAttribute.Damage), ("ui_battle_report_lab_05", BattleLogAttribute.Damaged),
        ("ui_battle_report_lab_06", BattleLogAttribute.Heal),
    ];

    static BattleLogSystem Log => BattleLogSystem.Instance;

    static bool HeroesAreSoldiers => Log.loadBattleInfo is { Kind.HeroesAreSoldiers: true };

    public override void OnRegister()
    {
        View.btnClose.OnClickWithSound(View.CloseUI);
        // One subscription serves both pages: turning this toggle off is what brings up the
        // soldiers.
        View.overviewToggle.Changed.Subscribe(on => ShowPage(overview: on)).AddTo(View);
        foreach (var (i, toggle) in View.toggles.Index())
            toggle.Changed.Subscribe(on =>
            {
                if (on) ShowSoldiers((BattleLogAttribute)i);
            }).AddTo(View);
    }

    protected override void OnOpened()
    {
        if (Log.loadBattleInfo is not { OtherUserInfo: { } opponent } info || !info.IsPvp()) return;
        // Anything but a win, a timeout included, gives the cup to red.
        var won = Battle.Instance.Result == BattleResult.Win;
        View.blueSide.Show(AccountManager.Instance.GetUserName(), PlayerLevelDataManager.Instance.GetPlayerLevel(),
            info.bluePower, info.blueNum, won);
        View.blueSide.avatar.ShowOwn();
        View.redSide.Show(StringHelper.GetPlayerName(opponent), opponent.Level, info.redPower, info.redNum, !won);
        View.redSide.avatar.SetData(opponent);
        foreach (var caption in View.txtDetails)
            caption.Value = I18N.T(HeroesAreSoldiers ? "arena_3v3_report_details" : "ui_battle_report_tab_02");
        View.overviewToggle.SetWithoutNotice(true);
        View.soldiersToggle.SetWithoutNotice(false);
        ShowPage(overview: true);
    }

    void ShowPage(bool overview)
    {
        View.overview.Active = overview;
        View.soldiersReport.Active = !overview;
        if (overview)
        {
            (View.nftHeroes.Active, View.otherHeroes.Active) = (HeroesAreSoldiers, !HeroesAreSoldiers);
            ShowHeroes(HeroesAreSoldiers ? View.blueHeroes : [View.blueHero], Log.BlueLogList);
            ShowHeroes(HeroesAreSoldiers ? View.redHeroes : [View.redHero], Log.RedLogList);
            ShowSums(View.heroAttriItems, log => IsOf(log, SoldierType.Hero));
            // Where heroes are soldiers they count in these sums as well as in the heroes' own
            // above.
            ShowSums(View.soldierAttrItems, log => HeroesAreSoldiers || !IsOf(log, SoldierType.Hero));
            // The last row holds kills, which no log attribute gives; it is written after the sums
            // so that they can't overwrite it.
            View.soldierAttrItems[^1].Show(I18N.T("ui_battle_report_lab_07"), Log.blueKill.Count, Log.redKill.Count);
            return;
        }
        // The page starts again from damage each time it is shown, whatever was chosen before.
        foreach (var (i, toggle) in View.toggles.Index()) toggle.SetWithoutNotice(i == 0);
        ShowSoldiers(BattleLogAttribute.Damage);
    }

    void ShowSoldiers(BattleLogAttribute attribute)
    {
        var sides = new[] { Log.BlueLogList, Log.RedLogList }.Select(logs => BattleReport.Rank(
            logs.Values.Where(log => HeroesAreSoldiers || IsOf(log, SoldierType.Soldier)), attribute)).ToArray();
        // The better of the two leaders measures the bars of both lists, so they can be compared:
        // with leaders at 800 and 400, the second one's bar is half full. It is null only when
        // both sides are empty, and then no row uses it.
        var best = sides.SelectMany(side => side.Take(1)).MaxBy(log => BattleReport.GetAttributeValue(attribute, log));
        foreach (var (list, logs) in new[] { View.blueListView, View.redListView }.Zip(sides))
            list.Fill<BattleReportSoldiersItem>(Math.Min(logs.Count, MostRows),
                (row, index) => row.SetData(index + 1, best!, attribute, logs[index]));
    }

    static void ShowHeroes(List<BattleReportPvpHero> cards, Dictionary<int, SoldierBattleLog> logs)
    {
        var heroes = logs.Values.Where(log => IsOf(log, SoldierType.Hero)).ToList();
        // A card without a hero gets null and shows an empty place; heroes beyond the number of
        // cards are left out.
        foreach (var (i, card) in cards.Index()) card.Show(heroes.ElementAtOrDefault(i));
    }

    static void ShowSums(List<BattleReportPvpOverviewAttriItem> rows, Func<SoldierBattleLog, bool> counts)
    {
        foreach (var (row, (key, value)) in rows.Zip(sSums))
            row.Show(I18N.T(key), Sum(Log.BlueLogList, value), Sum(Log.RedLogList, value));

        // Adds the exact values; the row cuts the total to a whole number only when it writes it.
        float Sum(Dictionary<int, SoldierBattleLog> logs, BattleLogAttribute value) =>
            logs.Values.Where(counts).Sum(log => BattleReport.Exact(value, log));
    }

    /// <summary>
    /// A template that the table lacks is of no type, so this is false for it.
    /// </summary>
    static bool IsOf(SoldierBattleLog log, SoldierType type) =>
        TableManager.GetSoldiersByID(log.templateId)?.SoldiersType == (int)type;
}
