using OrvEngine;

namespace OrvTour;

/// <summary>The way through the panels of downloads.</summary>
static class UpdateSteps
{
    public static void UntilDownloadSays(this Playthrough game, string words) =>
        game.Until(() => Scenes.Find<DownloadPanel>()?.text.Value.Contains(words) == true, seconds: 30);
}
