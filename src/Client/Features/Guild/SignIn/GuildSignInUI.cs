using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>The day's cards, face down, of which a member draws one.</summary>
[GuildForm]
public sealed class GuildSignInUI : UIPopup
{
    public Button btnClose;
    public SceneObject hintObj;
    public List<GuildSignInItem> signItemList;

    /// <summary>The button takes the place of the invitation to draw.</summary>
    public void ShowClose(bool shown) => (btnClose.Object.Active, hintObj.Active) = (shown, !shown);
}

/// <summary>A card of the sign-in.</summary>
public sealed class GuildSignInItem : Component
{
    const float HalfTurnSeconds = .15f, OthersDelay = .5f, OthersScale = .9f, Edgewise = 90;

    public SceneObject backObj, frontObj, chosenObj;
    public CommonItemUI1 rewardItem;
    public Button signBtn;

    int mSignIndex;
    Action<int>? mSignAction;

    public void Init(int index, Action<int> callBack)
    {
        (mSignIndex, mSignAction) = (index, callBack);
        Tweens.Kill(this);
        Turn(0);
        (backObj.Active, frontObj.Active) = (true, false);
    }

    /// <summary>The chosen card turns at once and then calls back; the others follow.</summary>
    public void ShowSignReward(int select, Item? reward, Action callBack)
    {
        var isChosen = select == mSignIndex;
        if (reward != null) rewardItem.UpdateData(reward);
        frontObj.Transform.LocalScale = new(isChosen ? 1 : OthersScale);
        chosenObj.Active = isChosen;
        var away = Tweens.Run(HalfTurnSeconds, Turn, Ease.Linear, this);
        away.Delay = isChosen ? 0 : OthersDelay;
        away.Completed = () =>
        {
            (backObj.Active, frontObj.Active) = (false, true);
            Tweens.Run(HalfTurnSeconds, share => Turn(1 - share), Ease.Linear, this).Completed = isChosen ? callBack : null;
        };
    }

    protected override void OnCreated() => signBtn.OnClickWithSound(() => mSignAction?.Invoke(mSignIndex));

    void Turn(float share) =>
        Transform.LocalRotation = Rotations.Yaw(Edgewise * share);
}
