/*
 * Keeps a sorted snapshot of the loaded bundles, taken at the start and again by the refresh
 * command.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>The asset bundles that were in use when somebody last looked.</summary>
public sealed class DebugInfo : Component
{
    public IReadOnlyList<string> loadedAssetBundles { get; private set; } = [];

    protected override void OnStart() => Refresh();

    [DebugCommand("refresh", "Lists the asset bundles that are in use")]
    static void RefreshAndPrint()
    {
        // DebugConsole.Create puts this component on the console's own object, so a typed command
        // finds it.
        var info = Scenes.Find<DebugInfo>()!;
        info.Refresh();
        DebugConsole.Print($"{info.loadedAssetBundles.Count} bundles: {string.Join(", ", info.loadedAssetBundles)}");
    }

    void Refresh() => loadedAssetBundles = [.. Assets.LoadedBundles.Order()];
}
