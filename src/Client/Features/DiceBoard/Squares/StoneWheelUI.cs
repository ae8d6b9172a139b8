using OrvEngine;

namespace OrvGame;

/// <summary>The roulette: ten prizes, a stake, and the rate by which both are multiplied.</summary>
public sealed class StoneWheelUI : UIPopup
{
    public Button btnSpin, btnRate, btnClose;
    public Image btnCloseBg;
    public PrizeWheel transTable;
    public Text txtRate;
    public PriceLabel bet;
    public SceneObject effect, stage;

    /// <summary>Seconds for which the last result shows before the roulette closes by itself.</summary>
    public float rewardShowDelay { get; set; }

    public ClipPlayer Clips => stage.GetComponent<ClipPlayer>()!;
}
