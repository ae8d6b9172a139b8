using OrvEngine;
using OrvSDK;
using R3;
using Target = OrvGame.AttributeBuffsDataProxy.Target;

namespace OrvGame;

/// <summary>Shows the bonuses of soldiers or heroes, until the fight is decided.</summary>
public sealed class BattleAttributeAdditionUIMediator(UIBase form) : UIBaseMediator(NAME, form)
{
    public const string NAME = "BattleAttributeAdditionUIMediator";

    static readonly int[] mAttributeIdList = [10002, 10003, 10001, 10011, 20003, 20002, 10012, 20006, 20005];

    BattleAttributeAdditionUI View => (BattleAttributeAdditionUI)Form;

    public override IEnumerable<string> ListNotificationInterests() =>
        [Commands.BATTLE_RESULT, ApplicationFacade.BATTLE_WAVE_TIPS_SHOW];

    public override void HandleNotificationWhenShowing(Notification notification) => View.CloseUI();

    public override void OnRegister()
    {
        View.btnClose.OnClickWithSound(View.CloseUI);
        View.soldiersToggle.Changed.Subscribe(on => Refresh(on ? Target.Soldier : Target.Hero)).AddTo(View);
    }

    public override void OnOpened(object? data)
    {
        base.OnOpened(data);
        var info = (LoadBattleInfo)data!;
        View.playerNameTxt.Value = AccountManager.Instance.GetUserName();
        View.playerPowerTxt.Value = $"{CampManager.Instance.GetCurFormationShowingPower()}";
        View.enemyNameTxt.Value = info.OtherUserInfo is { } opponent
            ? StringHelper.GetPlayerName(opponent) : BattleKind.Of(info.battleType).Caption();
        View.enemyPowerTxt.Value = $"{Battle.Instance.CurrentLevelConfig.redPower}";
        View.soldiersToggle.SetWithoutNotice(true);
        View.HerosToggle.SetWithoutNotice(false);
        Refresh(Target.Soldier);
    }

    void Refresh(Target target)
    {
        var (player, enemy) = (Battle.Instance.BlueFormation.GetBuffRate(target), Battle.Instance.RedFormation.GetBuffRate(target));
        View.attributeList.Init(mAttributeIdList.Length, (list, index) =>
        {
            var row = list.NewRow();
            row.GetComponent<BattleAttributeAdditionItem>()!.Show(mAttributeIdList[index],
                key => player.GetValueOrDefault(key), key => enemy.GetValueOrDefault(key));
            return row;
        });
    }
}
