/*
 * Turns a notification that carries a CollectGoldObject into a running flight: the token picks the
 * template, which is placed in the top message layer and started with Fly. Other bodies are
 * ignored.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>Lets what was gained fly to its counter.</summary>
[CommandFor(Commands.PLAY_COLLECT_GOLD)]
public sealed class PlayCollectGoldVfxCommand : SimpleCommand
{
    // In the order of the tokens.
    static readonly string[] sFlights =
    [
        Res.VFX_UI_COLLECT_GOLD, Res.VFX_UI_COLLECT_GEM, Res.VFX_UI_COLLECT_TARNSTONE, Res.VFX_UI_COLLECT_EXP,
        Res.VFX_UI_COLLECT_INTEGRAL, Res.VFX_UI_COLLECT_DAILY, Res.VFX_UI_COLLECT_WEEKLY, Res.VFX_UI_COLLECT_DIAMOND,
        Res.VFX_UI_DICE_BOARD_DICE,
    ];

    public override void Execute(Notification notification)
    {
        if (notification.Body is not CollectGoldObject collected) return;
        if (UIManager.Instance.transTopMessage is not { } layer)
        {
            // Without a layer nothing flies, yet whoever waits for the end must still be told.
            collected.onFinished?.Invoke();
            return;
        }
        // The token's number is the index, so a new token needs its entry at the same position in
        // sFlights.
        var flight = AssetLoader.LoadAsset<Template>(sFlights[(int)collected.token])!.Instantiate(layer);
        flight.GetComponent<CollectGoldVfx>()!.Fly(collected);
    }
}
