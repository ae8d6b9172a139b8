using System.Numerics;
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>The ranking of the board by laps, under the champion of the week before.</summary>
public sealed class LeaderboardUI : UIPopup
{
    static readonly Vector3 sTipAbove = new(0, .8f, 0);

    public Button btnClose, btnReward;
    public Podium podium;
    public RankList listView;
    public RankRow preChampionRankItem;
    public ItemAmount collected;
    public SceneObject championObj, rivalsNote, timerTips;
    public Text txtTimerTips;

    /// <summary>Tells when some laps were complete, above their number.</summary>
    public void ShowReachTimeTips(long time, Vector3 position)
    {
        txtTimerTips.Value = TimeUtils.Write(time, "yyyy/MM/dd HH:mm:ss") + " UTC";
        timerTips.Active = true;
        timerTips.Transform.Position = position + sTipAbove;
        var tip = timerTips.Rect;
        var room = (tip.Parent!.Object.Rect.Width - tip.Width) / 2;
        tip.AnchoredPosition = tip.AnchoredPosition with { X = Math.Clamp(tip.AnchoredPosition.X, -room, room) };
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        timerTips.AddComponent<EscapeButton>().Pressed = () => timerTips.Active = false;
    }

    // A press ends in a click only later, so it hides the old tip and not the new one.
    protected override void OnUpdate()
    {
        if (Input.PressedAnywhere) timerTips.Active = false;
    }
}

/// <summary>Makes a row of any ranking one of the board's: a tap on its laps tells when they were complete.</summary>
public sealed class LeaderboardItem : Component
{
    long mReachTime;

    /// <summary>How a record is listed; without one, the place is vacant.</summary>
    public static RankEntry EntryOf(DiceRankUserInfo? record, int place) => record == null
        ? RankEntry.Vacant(place)
        : new(record.Rank, record.Base, $"{record.Round}") { Rules = CardRules.KeepNumbers };

    public static void SetData(RankRow row, RankEntry entry, DiceRankUserInfo? record)
    {
        row.Show(entry);
        row.Object.GetOrAddComponent<LeaderboardItem>().mReachTime = record is { Round: > 0 } ? record.Timestamp : 0;
    }

    protected override void OnCreated()
    {
        var plate = GetComponent<RankRow>()!.scoreObj.GetInChildren<Image>()!;
        plate.OnClickWithSound(() =>
        {
            if (mReachTime != 0) Object.GetInParents<LeaderboardUI>()!.ShowReachTimeTips(mReachTime, plate.Transform.Position);
        });
    }
}
