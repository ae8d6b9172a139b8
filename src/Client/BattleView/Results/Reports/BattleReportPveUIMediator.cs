/*
 * Fills a popup with the blue side's units, ranked by one attribute at a time. Opening writes the
 * header, marks the first toggle and ranks by damage; afterwards a toggle that turns on ranks the
 * list anew. A toggle's index is cast straight to BattleLogAttribute, so the toggles must stand in
 * the order of that enum.
 */
using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>Ranks the player's units by what they have done.</summary>
public sealed class BattleReportPveUIMediator : UIBaseMediator<BattleReportPveUI>
{
    const int MostRows = 10;

    public override void OnRegister()
    {
        View.btnClose.OnClickWithSound(View.CloseUI);
        foreach (var (i, toggle) in View.toggles.Index())
            toggle.Changed.Subscribe(on =>
            {
                if (on) UpdateUI((BattleLogAttribute)i);
            }).AddTo(View);
    }

    protected override void OnOpened()
    {
        SetTopSides(BattleLogSystem.Instance.loadBattleInfo);
        // Set without notice, so that the list is filled once, by the call below.
        foreach (var (i, toggle) in View.toggles.Index()) toggle.SetWithoutNotice(i == 0);
        UpdateUI(BattleLogAttribute.Damage);
    }

    void SetTopSides(LoadBattleInfo? info)
    {
        View.playerName.Value = AccountManager.Instance.GetUserName();
        View.playerLv.Value = $"{PlayerLevelDataManager.Instance.GetPlayerLevel()}";
        View.avatar.ShowOwn();
        View.levelName.Value = info is { round: 1, Kind.HasBoss: false } ? info.Kind.Caption(info) : "";
        View.fightPowerText.Value = $"{info?.bluePower ?? 0}";
    }

    void UpdateUI(BattleLogAttribute attribute)
    {
        var logs = BattleReport.Rank(BattleLogSystem.Instance.BlueLogList.Values, attribute);
        // Ranking puts the greatest value at logs[0], which every bar is measured by; without logs
        // no row asks for it.
        View.blueGridView.Fill<BattleReportSoldiersItem>(Math.Min(logs.Count, MostRows),
            (row, index) => row.SetData(index + 1, logs[0], attribute, logs[index]));
    }
}
