using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>What each wave of a toll gate pays.</summary>
public sealed class DailyMoneyRewardUI : UIPopup
{
    public LoopList listView;
    public Button btnClose;
}

/// <summary>One wave and its pay.</summary>
public sealed class DailyMoneyRewardListItem : Component
{
    public Text waveText;
    public RewardRow rewardContent;

    public void SetData(Tab_DailyGold wave)
    {
        waveText.Value = I18N.T("ui_daily_gold_lab_wave", "num", wave.Wave);
        rewardContent.Show(wave.Reward);
    }
}

/// <summary>Lists the waves of the difficulty that it is opened with.</summary>
public sealed class DailyMoneyRewardUIMediator : UIBaseMediator<DailyMoneyRewardUI, int>
{
    public override void OnRegister() => View.btnClose.OnClickWithSound(View.CloseUI);

    protected override void OnOpened() => View.listView.Fill([.. TableManager.GetDailyGoldDiffByID(Data)!.Waves],
        (DailyMoneyRewardListItem row, Tab_DailyGold wave) => row.SetData(wave));
}
