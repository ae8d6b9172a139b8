/*
 * A pop-up with a single text, which its mediator fills when it opens.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>Announces the next wave.</summary>
public sealed class MainBattleWaveTipsUI : UIBase
{
    public Text wavetipsText;

    protected override void OnCreated() =>
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.PopUp, UIFormLucenyType.Pentrate);
}
