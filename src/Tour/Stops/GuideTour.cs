/*
 * Stages the tutorial's hints by deciding which guide steps still lie ahead of the player.
 * FirstMinutes empties Courses and lets a Newcomer play on until a wanted step is running or a
 * wanted form is up, then looks at it. The other stops start from a more advanced account and take
 * a few steps out of Courses, so that just those hints come up once the right page is open.
 */
using OrvEngine;

namespace OrvTour;

/// <summary>The tutorial.</summary>
sealed class GuideTour : Tour
{
    public void FirstMinutes()
    {
        Begin(prepare: player => player.Courses.Clear());
        See<CartoonUI>("Flood", after: 7);
        Until(() => Scenes.Find<CartoonUI>()!.goOn.Active);
        See<CartoonUI>("Banner");
        // One newcomer plays the whole run, so the waits below must keep the order in which the
        // tutorial reaches its steps. A condition moved behind a later one could wait for a step
        // that has already gone by.
        var newcomer = new Newcomer(this) { Hurries = true };
        newcomer.PlayUntil(() => Guide.Running == GuideStep.FirstBattle);
        See<SoftTipsUI>("Spoken");
        newcomer.PlayUntil(() => Guide.Running == GuideStep.FirstDraw);
        See<SoftTipsUI>("Forced");
        newcomer.PlayUntil(() => Guide.Running == GuideStep.FirstSkill);
        See<SoftTipsUI>("Paused");
        newcomer.PlayUntil(Shows<MoveCardGuideUI>);
        See<MoveCardGuideUI>(after: 0);
        newcomer.PlayUntil(() => Guide.Running == GuideStep.DrawCard);
        See<SoftTipsUI>("Bubble");
        newcomer.PlayUntil(() => Guide.Running == GuideStep.HeroChangePos);
        See<SoftTipsUI>("Platform");
        newcomer.PlayUntil(Shows<UnlockCardGuideUI>);
        See<UnlockCardGuideUI>();
        newcomer.PlayUntil(Shows<MergeCardGuideUI>);
        See<MergeCardGuideUI>(after: 0);
    }

    public void Tabs()
    {
        // ExceptWith takes out these three steps and leaves the rest of Courses as prepared, so no
        // earlier hint has to be played through first.
        AtHome(clearedLevels: 5, player =>
            player.Courses.ExceptWith([GuideStep.HeroTraining, GuideStep.CardUnlock, GuideStep.VenturesBackToHome]));
        See<SoftTipsUI>("Training");
        Press(MainChromeTap.Card);
        See<UnlockAllCardGuideUI>();
        Press("okBtn");
        Press(MainChromeTap.Venture);
        See<SoftTipsUI>("Locked");
    }

    public void Hints()
    {
        AtHome(clearedLevels: 22, player =>
            player.Courses.ExceptWith([GuideStep.FastIdle, GuideStep.DailyMoney, GuideStep.FirstChallengeDailyMoney]));
        See<SoftTipsUI>("Button");
        Press(MainChromeTap.Challenge);
        See<SoftTipsUI>("Tile");
        this.OpenChallenge(ChallengeEntry.DAILYMONEY);
        See<SoftTipsUI>("Gate");
    }

    public void FirstVisit()
    {
        AtHome(clearedLevels: 60, player =>
        {
            // Both changes are made while the player is prepared, before the challenge opens and
            // its guide steps are looked for.
            player.JoinTriad();
            player.Courses.ExceptWith([GuideStep.NFTArenaDesFirst, GuideStep.NFTArenaChallenge]);
        });
        this.OpenChallenge(ChallengeEntry.NFTARENA);
        See<SoftTipsUIDirection>("Description");
        Press("guideTriggerBtn");
        See<SoftTipsUIDirection>("Highlight");
    }
}
