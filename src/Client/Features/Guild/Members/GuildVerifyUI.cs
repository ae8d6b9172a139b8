using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>Those who have asked to join the guild.</summary>
[GuildForm]
public sealed class GuildVerifyUI : UIPopup
{
    public Button closeBtn;
    public SceneObject noneVerifyObj;
    public LoopList listView;
}

/// <summary>Somebody who has asked, and the two answers.</summary>
public sealed class GuildVerifyItem : Component
{
    public PlayerCard card;
    public Button joinBtn, ignoreBtn;

    Action<bool> mAnswer = _ => { };

    public void Init(GuildUser user, Action<bool> answer)
    {
        mAnswer = answer;
        card.Show(user.Base, user.CombatEFT, rules: CardRules.NeverDeleted);
    }

    protected override void OnCreated()
    {
        joinBtn.OnClickWithSound(() => mAnswer(true));
        ignoreBtn.OnClickWithSound(() => mAnswer(false));
    }
}
