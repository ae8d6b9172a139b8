namespace OrvGame;

/// <summary>What several triggers ask before their step starts. That the step is not completed has been asked already.</summary>
static class Gates
{
    public static int Stage => PlayerProxy.Instance.CurrentLevel.Value;

    /// <summary>The step's row names the stage that is next.</summary>
    public static bool IsStageListed(GuideEntity step) => step.triggerParam?.Contains(Stage) == true;
}
