/*
 * Fills the result sheet from a ResultScreen and runs the ways on that it carries. OnOpened lays
 * out the sheet, while the handlers from OnRegister read Data only when tapped; those that leave
 * pass through Go.
 */
namespace OrvGame;

/// <summary>Shows a result as its feature has described it.</summary>
public sealed class BattleResultUIMediator : UIBaseMediator<BattleResultUI, ResultScreen>
{
    public override void OnRegister()
    {
        View.nextBtn.OnClickWithSound(() => Go(Data.Leave));
        View.leaveBtn.OnClickWithSound(() => Go(Data.Leave));
        // Repeat may be null; ShowRepeat then gets no label and hides retryObject, so this relies
        // on that hiding.
        View.retryBtn.OnClickWithSound(() => Go(Data.Repeat!.Value.Fight));
        View.failedGuideContent.OnChosen(Go);
        View.battleDetailsBtn.OnClickWithSound(() =>
        {
            if (Battle.Instance.LoadBattleInfos.IsPvp()) UIManager.Instance.ShowUI<BattleReportPvpUI>();
            else UIManager.Instance.ShowUI<BattleReportPveUI>();
        });
    }

    protected override void OnOpened()
    {
        var screen = Data;
        View.ShowOutcome(screen.IsGood, I18N.T(screen.TitleKey));
        View.flags.Active = screen.HasFlags;
        View.rewards.Show(screen.Rewards, () => screen.Reveal(screen.Rewards));
        View.ShowStanding(screen.Standing);
        View.noteText.Object.Active = screen.Note != "";
        View.noteText.Value = screen.Note;
        View.failedGuideContent.Show(screen.GivesAdvice);
        View.ShowRepeat(screen.Repeat?.LabelKey);
    }

    void Go(Action way)
    {
        // Closes first, since the way may load a battle or open another page.
        View.CloseUI();
        way();
    }
}
