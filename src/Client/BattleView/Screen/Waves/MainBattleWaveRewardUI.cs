using System.Numerics;
using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>Which waves' rewards to show, and at which button. The first so many are won.</summary>
public sealed record WaveRewardVO(Vector3 worldPos, int dailyGoldDiff, int wave);

/// <summary>What each wave pays.</summary>
public sealed class MainBattleWaveRewardUI : UIBase
{
    const float RowTakes = 166, PanelTakes = 38;

    public RectTransform rewardContentRect;
    public LoopList waveRewardRect;

    long mOpenedIn;

    /// <summary>Nobody could scroll here, so the panel is as high as its rows.</summary>
    public void MakeRoom(int waves) => rewardContentRect.Height = waves * RowTakes + PanelTakes;

    protected override void OnCreated() =>
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.PopUp, UIFormLucenyType.None);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        mOpenedIn = Time.Frame;
    }

    // The next touch, wherever it is, closes it.
    protected override void OnUpdate()
    {
        if (Input.PressedAnywhere && Time.Frame != mOpenedIn) CloseUI();
    }
}

/// <summary>One wave: its number and its reward, ticked when it is won.</summary>
public sealed class MainBattleWaveRewardItem : Component
{
    public Text waveText;
    public RewardRow rewards;

    float? mRoom;

    public void UpdateRewardInfo(Tab_DailyGold row, bool isGot)
    {
        waveText.Value = I18N.T("ui_daily_gold_lab_wave", "num", row.Wave);
        var items = ItemHelper.ParseItemStrToListItem(row.Reward);
        // A touch closes the panel, so nobody could scroll: several rewards share the room of one.
        var (room, places) = (mRoom ??= rewards.Object.Rect.Width, Math.Max(1, items.Count));
        rewards.Object.Rect.Width = room * places;
        rewards.Transform.LocalScale = new(1f / places);
        rewards.Show(items, ticked: isGot);
    }
}
