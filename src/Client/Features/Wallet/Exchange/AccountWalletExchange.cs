/*
 * Holds the controls of the exchange window and groups them by direction, so that an ExchangeSide
 * can drive either group without knowing which it is. It also keeps one callback for the player's
 * return, which the mediator sets before it opens a payment link.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>Changes Tarnstone into tokens ("S2T"), and tokens into Tarnstone ("T2S").</summary>
public sealed class AccountWalletExchange : UIPopup
{
    public Button closeBtn, refleshBtn, tipsBtn, identityBtn;
    public Button exchangeS2TBtn, subS2TBtn, addS2TBtn, maxS2TBtn, exchangeT2SBtn, subT2SBtn, addT2SBtn, maxT2SBtn;
    public Text walletAddressText, walletTRTCountText, tarnstoneCountText;
    public Text s2tCountTxt, s2tStoneCountText, s2tTokenCountText, t2sCountTxt, t2sStoneCountText, t2sTokenCountText;
    public SceneObject identityVerifyTick;

    /// <summary>Runs once, when the player next comes back from another program.</summary>
    public Action? onResumeCallback { get; set; }

    public ExchangeControls S2T =>
        new(s2tCountTxt, s2tStoneCountText, s2tTokenCountText, [exchangeS2TBtn, subS2TBtn, addS2TBtn, maxS2TBtn]);

    public ExchangeControls T2S =>
        new(t2sCountTxt, t2sStoneCountText, t2sTokenCountText, [exchangeT2SBtn, subT2SBtn, addT2SBtn, maxT2SBtn]);

    protected override void OnPause(bool paused)
    {
        if (paused || onResumeCallback is not { } callback) return;
        // Cleared before the call, so that a callback which sets a new one doesn't lose it.
        onResumeCallback = null;
        callback();
    }
}
