/*
 * Writes the wave number it was opened with into the text, and closes the panel three seconds
 * later.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>Lets the announcement stand for a moment.</summary>
public sealed class MainBattleWaveTipsUIMediator : UIBaseMediator<MainBattleWaveTipsUI, int>
{
    const float SecondsToStay = 3;

    protected override void OnOpened()
    {
        View.wavetipsText.Value = I18N.T("ui_daily_gold_lab_wave", "num", Data);
        View.After(SecondsToStay, View.CloseUI);
    }
}
