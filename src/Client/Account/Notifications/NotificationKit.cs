using OrvEngine;

namespace OrvGame;

/// <summary>Whenever the player leaves, sets two reminders: that the war chest is full, and to come back.</summary>
public sealed class NotificationKit : ComponentSingleton<NotificationKit>
{
    static readonly TimeSpan sRecall = TimeSpan.FromHours(24);

    // Developers need not wait so long.
    static readonly TimeSpan sShortBox = TimeSpan.FromSeconds(60), sShortRecall = TimeSpan.FromMinutes(2);

    NotificationConfig mConfig;

    public INotifier Notifier { get; set; } = new PracticeNotifier();

    /// <summary>Replaces the reminders that are set; with notifications switched off, by none.</summary>
    public void SendGameNotifications(DateTimeOffset now)
    {
        Notifier.CancelAll();
        if (!PlayerProxy.Instance.NotificationOn) return;
        var idBase = (int)(now.UtcTicks % (int.MaxValue - 2));
        var untilFull = GameVersion.openConsole ? sShortBox
            : TimeSpan.FromSeconds(PlayerProxy.Instance.OfflineRewardData.GetOfflineBoxDurationToFull());
        if (untilFull > TimeSpan.Zero && UnlockSystemHelper.IsIdleRewardUnlock())
            SendNotification(idBase + 1, mConfig.GetNotificationBox(), now + untilFull);
        SendNotification(idBase + 2, mConfig.GetRecallNotification(), now + (GameVersion.openConsole ? sShortRecall : sRecall));
    }

    protected override void OnPause(bool paused)
    {
        if (paused) SendGameNotifications(DeviceClock.UtcNow);
        else Notifier.Resume(DeviceClock.UtcNow);
    }

    // A program that quits takes its leave by a last pause.
    [WithMainScreens]
    static void Begin() => Instance.mConfig = ConfigAssetManager.Instance.GetNotificationConfig();

    void SendNotification(int id, NotificationConfig.Notification? entry, DateTimeOffset deliveryTime)
    {
        if (entry != null) Notifier.Schedule(new(id, I18N.T(entry.ContentKey), deliveryTime));
    }
}
