using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>What a member can give, in a tab for coins and one for fragments.</summary>
[GuildForm]
public sealed class GuildDonateUI : UIPopup
{
    /// <summary>The options before this one are of coins.</summary>
    public const int fragmentStartIndex = 3;

    const float RiseSeconds = 1.5f, RiseHeight = 400;

    public Button btnClose, btnTips, btnRank;
    public ButtonList btnMenuList;
    public List<GuildDonateItem> donateItemList;
    public Text donateLeftTimesTxt;
    public Countdown donateRefreshTipsTxt;

    /// <summary>What a donation has brought, rising and fading.</summary>
    public SceneObject addEffectObj;
    public Text guildPointAddTxt, persionContributeAddTxt, guildExpAddTxt;

    public void HideAddEffect()
    {
        Tweens.Kill(addEffectObj);
        addEffectObj.Active = false;
    }

    public void ShowAddEffect(int id)
    {
        HideAddEffect();
        (guildPointAddTxt.Value, persionContributeAddTxt.Value, guildExpAddTxt.Value) = GuildDonateItem.GainsOf(id);
        var group = addEffectObj.GetOrAddComponent<CanvasGroup>();
        (group.Alpha, addEffectObj.Rect.AnchoredPosition, addEffectObj.Active) = (1, Vector2.Zero, true);
        group.TweenFade(0, RiseSeconds, Ease.Linear, addEffectObj);
        addEffectObj.Rect.TweenAnchored(new(0, RiseHeight), RiseSeconds, Ease.OutCirc, addEffectObj).Completed = HideAddEffect;
        new SoundVO(Res.SFX_UI_REWARDS).Play();
    }
}
