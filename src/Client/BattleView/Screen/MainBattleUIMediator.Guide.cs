namespace OrvGame;

// Which steps of the tutorial the screen offers before the fight.
public sealed partial class MainBattleUIMediator
{
    void ListenForGuide()
    {
        On(ApplicationFacade.BATTLE_PANEL_CHECK_GUIDE_6, () => Guide.Fire(GuideStep.FirstMerge, View));
        On<string>(ApplicationFacade.CLOSE_ONE_POPU_DIALOG, form =>
        {
            if (form != typeof(OpenCardEffectBattleUI).FullName) return;
            Guide.Fire(GuideStep.SecondBattle, View);
            GuideManager.Instance.Trigger(View);
        });
    }

    // When the armies stand, so that the steps which wait for the form have had their turn.
    void GuideLineUp()
    {
        Guide.Fire(GuideStep.SecondBattle, View);
        Guide.Fire(GuideStep.FirstMerge, View);
        Guide.Fire(GuideStep.HeroChangePos, View);
        Guide.Fire(GuideStep.HeroExchange, View);
        if (View.formationEditorBtn.Object.Active) Guide.Fire(GuideStep.Presets, View);
    }
}
