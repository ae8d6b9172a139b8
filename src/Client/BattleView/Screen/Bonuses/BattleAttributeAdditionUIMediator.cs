/*
 * Fills the window that compares both sides' bonuses. OnRegister wires the toggle and the messages
 * that close the window, OnOpened selects the soldiers, and Refresh writes names, pictures and
 * power before it fills the list. The rates are read from the formations of the current Battle at
 * each filling, so they are those of that moment.
 */
using OrvEngine;
using R3;
using Target = OrvGame.AttributeBuffsDataProxy.Target;

namespace OrvGame;

/// <summary>Shows the bonuses of soldiers or heroes, until the fight is decided.</summary>
public sealed class BattleAttributeAdditionUIMediator : UIBaseMediator<BattleAttributeAdditionUI, LoadBattleInfo>
{
    /// <summary>
    /// The order here is the order of the rows.
    /// </summary>
    static readonly int[] mAttributeIdList = [10002, 10003, 10001, 10011, 20003, 20002, 10012, 20006, 20005];

    public override void OnRegister()
    {
        View.btnClose.OnClickWithSound(View.CloseUI);
        // On means soldiers and off means heroes, so the other toggle needs no handler of its own.
        View.soldiersToggle.Changed.Subscribe(_ => ShowBonuses(reset: true)).AddTo(View);
        On(Commands.BATTLE_RESULT, View.CloseUI);
        On(ApplicationFacade.BATTLE_WAVE_TIPS_SHOW, View.CloseUI);
    }

    protected override void OnOpened()
    {
        // Set without notice, so that opening does not fill the list through the toggle's handler;
        // Refresh does that.
        View.soldiersToggle.SetWithoutNotice(true);
        View.HerosToggle.SetWithoutNotice(false);
    }

    protected override void Refresh()
    {
        ShowSides(Data);
        ShowBonuses(reset: IsOpening);
    }

    void ShowSides(LoadBattleInfo info)
    {
        var (kind, opponent) = (info.Kind, info.OtherUserInfo);
        var ofPlayers = opponent != null || kind.IsOnlyArranged;
        View.playerAvatar.Object.Active = ofPlayers;
        View.playerPveAvatar.Object.Active = View.enemyPveAvatar.Object.Active = !ofPlayers;
        View.enemyAvatar.Object.Active = opponent != null;
        // An army that is only arranged has no enemy to name, and its rows leave the enemy's
        // column blank as well.
        View.enemyNameTxt.Object.Active = View.enemyPowerTxt.Object.Active = !kind.IsOnlyArranged;
        View.playerNameTxt.Value = AccountManager.Instance.GetUserName();
        View.enemyNameTxt.Value = opponent != null ? StringHelper.GetPlayerName(opponent) : kind.Caption(info);
        View.playerPowerTxt.Value = $"{CampManager.Instance.GetCurFormationShowingPower()}";
        View.enemyPowerTxt.Value = $"{Battle.Instance.CurrentLevelConfig.redPower}";
        if (!ofPlayers)
        {
            ViewHelper.ChangeSpriteTexture(View.playerPveAvatar, kind.SideIcons.Blue);
            ViewHelper.ChangeSpriteTexture(View.enemyPveAvatar, kind.SideIcons.Red);
            return;
        }
        View.playerAvatar.ShowOwn();
        // Puts the level before the power that was written above; against anyone but players the
        // bare power stays.
        View.playerPowerTxt.Value = WithLevel(PlayerLevelDataManager.Instance.GetPlayerLevel(), View.playerPowerTxt.Value);
        if (opponent == null) return;
        View.enemyAvatar.SetData(opponent);
        View.enemyPowerTxt.Value = WithLevel(opponent.Level, View.enemyPowerTxt.Value);

        static string WithLevel(int level, string power) => $"{I18N.T("ui_hero_level", "num", level)} · {power}";
    }

    void ShowBonuses(bool reset)
    {
        var (battle, target) = (Battle.Instance, View.soldiersToggle.IsOn ? Target.Soldier : Target.Hero);
        var (player, enemy) = (battle.BlueFormation.GetBuffRate(target), battle.RedFormation.GetBuffRate(target));
        // A key that a side lacks counts as 0, which the row shows as "-".
        View.attributeList.Fill<BattleAttributeAdditionItem>(mAttributeIdList.Length,
            (row, index) => row.Show(mAttributeIdList[index],
                key => player.GetValueOrDefault(key),
                Data.Kind.IsOnlyArranged ? null : key => enemy.GetValueOrDefault(key)), reset);
    }
}
