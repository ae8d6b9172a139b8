using OrvEngine;
using OrvSDK;
using R3;

namespace OrvGame;

/// <summary>Ranks the player's units by what they have done.</summary>
public sealed class BattleReportPveUIMediator(UIBase form) : UIBaseMediator<BattleReportPveUI>(NAME, form)
{
    public const string NAME = "BattleReportPveUIMediator";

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

    public override void OnOpened(object? data)
    {
        base.OnOpened(data);
        var info = BattleLogSystem.Instance.loadBattleInfo;
        View.playerName.Value = AccountManager.Instance.GetUserName();
        View.playerAvatar.ShowOwn();
        View.levelName.Value = info is { round: 1 } ? BattleKind.Of(info.battleType).Caption(info) : "";
        View.fightPowerText.Value = FormationPower.Text(info?.bluePower ?? 0);
        foreach (var (i, toggle) in View.toggles.Index()) toggle.SetWithoutNotice(i == 0);
        UpdateUI(BattleLogAttribute.Damage);
    }

    void UpdateUI(BattleLogAttribute attribute)
    {
        var logs = BattleReport.Rank(BattleLogSystem.Instance.BlueLogList.Values, attribute);
        View.blueGridView.Init(Math.Min(logs.Count, MostRows), (list, index) =>
        {
            var row = list.NewRow();
            row.GetComponent<BattleReportSoldiersItem>()!.SetData(index + 1, logs[0], attribute, logs[index]);
            return row;
        });
    }
}
