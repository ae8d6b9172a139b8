/*
 * Wires the settings popup once, in OnRegister. Each toggle starts from the value that PlayerProxy
 * holds and reports changes back to it, and each button opens a window, a native function or an
 * address from the config table. Only the guideline button is looked at again at each opening.
 */
using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>Flips the settings, and says where each button leads.</summary>
public sealed class SettingUIMediator : UIBaseMediator<SettingUI>
{
    public override void OnRegister()
    {
        var player = PlayerProxy.Instance;
        Bind(View.musicToggle, player.MusicOn, player.NotifyMusicOn);
        Bind(View.soundToggle, player.SoundOn, player.NotifySoundOn);
        Bind(View.notificToggle, player.NotificationOn, player.NotifyNotificationOn);
        Bind(View.vibrateToggle, player.VibrateOn, player.NotifyVibrateOn);
        Bind(View.battleToggle, player.BattleEffectOn, player.NotifyBattleEffectOn);

        View.closeBtn.OnClickWithSound(View.CloseUI);
        View.AccountBtn.OnClickWithSound(() => EventManager.Publish(new GameEvents.OpenAccountUI()));
        View.languageBtn.OnClickWithSound(() => UIManager.Instance.ShowUI<SettingLanguageUI>());
        View.rateBtn.OnClickWithSound(() => UIManager.Instance.ShowUI<RateUsAsk>(false));
        View.emailBtn.OnClickWithSound(() => NativeManager.SendEmail(player.UserId));
        View.CommunityBtn.OnClickWithSound(NativeManager.OpenNativeCommunity);
        View.chatBtn.OnClickWithSound(() => NativeManager.OpenURL(TableManager.GetConfig().ChatUrl));
        View.guidelineBtn.OnClickWithSound(() => NativeManager.OpenURL(TableManager.GetConfig().GuidelineUrl));
        View.privacyBtn.OnClickWithSound(() => NativeManager.OpenURL(TableManager.GetConfig().PrivatePolicy));
        View.termsBtn.OnClickWithSound(OpenTerms);
    }

    /// <summary>
    /// The button is hidden, together with its frame, in a verified version.
    /// </summary>
    protected override void OnOpened() => View.guidelineBtn.ShowWithFrame(!Global.IsVerifiedVersion());

    // The time in the address keeps an old copy of the terms from being shown.
    static void OpenTerms() => NativeManager.OpenURL(
        $"{TableManager.GetConfig().TermsOfService}?version={new DateTimeOffset(TimeUtils.LocalNow).ToUnixTimeMilliseconds()}");

    void Bind(Toggle toggle, bool isOn, Action flip)
    {
        // Set before the subscription, so that showing the stored value is not taken for a change
        // by the player. The flip action receives no value, so toggle and setting must start out
        // equal to stay in step.
        toggle.IsOn = isOn;
        // Tied to the view, so the subscription ends with it.
        toggle.Changed.Subscribe(_ => flip()).AddTo(View);
    }
}
