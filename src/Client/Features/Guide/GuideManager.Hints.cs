namespace OrvGame;

// A hint without a mask leaves the player free to go past it. It comes again after the next battle; each time that it is left
// behind it waits for one battle more, so that it neither nags nor stands before others. The next start forgets all that.
public sealed partial class GuideManager
{
    readonly Dictionary<int, (int Times, int Until)> mLeftBehind = [];
    int mBattles;

    public bool IsResting(int entityId) => mLeftBehind.TryGetValue(entityId, out var hint) && mBattles < hint.Until;

    bool MayCome(int entityId) => !IsGuideCompleted(entityId) && !IsResting(entityId);

    // Behind a mask only what the step points at can be used. A free player may have used anything.
    bool IsFinishedBy(int[] done) => mRunning switch
    {
        { MayBePassed: true } hint => done.Contains(hint.GetEntityId()),
        { Entity.guideType: GuideType.ForceGuide } => UIManager.Instance.guideMask.IsShow(),
        _ => CurProcessingEntity?.guideType == GuideType.SoftTips,
    };

    void LeaveHintBehind()
    {
        if (mRunning is not { } hint || !hint.SeesPlayerPass()) return;
        LetRest(hint);
        StopAndShowWaitingPopup();
    }

    void LetRest(AbstractTrigger hint)
    {
        if (hint.Answers) return;
        var times = mLeftBehind.GetValueOrDefault(hint.GetEntityId()).Times + 1;
        mLeftBehind[hint.GetEntityId()] = (times, mBattles + times);
    }
}
