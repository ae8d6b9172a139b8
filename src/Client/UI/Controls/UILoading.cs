/*
 * Rewrites a translated word with one to three dots, starting again at one dot whenever it is
 * enabled.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>A waiting word whose dots count the time.</summary>
public sealed class UILoading : Component
{
    const int MostDots = 3;

    float deltaTime;
    int index;

    /// <summary>Seconds from dot to dot.</summary>
    public float interval { get; set; } = 0.5f;

    protected override void OnEnabled()
    {
        (index, deltaTime) = (0, 0);
        Show();
    }

    protected override void OnUpdate()
    {
        deltaTime += Time.RealDelta;
        if (deltaTime < interval) return;
        // Time beyond the interval is dropped, so a long frame adds one dot only.
        deltaTime = 0;
        // Index runs 0, 1, 2, 0; Show adds one, so there is always a dot.
        index = (index + 1) % MostDots;
        Show();
    }

    void Show()
    {
        if (GetComponent<Text>() is { } loading) loading.Value = I18N.T("ui_common_desc_05") + new string('.', index + 1);
    }
}
