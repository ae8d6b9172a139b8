using OrvEngine;

namespace OrvGame;

/// <summary>What the places from the first to the last one get, as "[[item,count],…]".</summary>
public sealed record RewardBand(int First, int Last, string Reward)
{
    /// <summary>From the two numbers of a table's range.</summary>
    public RewardBand(List<int> range, string reward) : this(range[0], range[1], reward) { }

    /// <summary>"4" or "4~10"; a band that begins at the last counted place or beyond reads "100+".</summary>
    public string Label(string dash, int lastCounted) =>
        First >= lastCounted ? $"{lastCounted}+" : First == Last ? $"{First}" : $"{First}{dash}{Last}";
}

/// <summary>The rewards of a ranking by place, and the player's own fixed below them.</summary>
public sealed class RewardBands : Component
{
    public LoopList list;
    public RewardBandRow ownRow;

    /// <summary>There is no own row for a place that no band holds, such as 0.</summary>
    public void Show(IReadOnlyList<RewardBand> bands, int ownPlace, string dash = "~", int lastCounted = int.MaxValue,
        bool fromTop = true)
    {
        var own = bands.FirstOrDefault(band => band.First <= ownPlace && ownPlace <= band.Last);
        OwnRow.MakeRoom(list, ownRow, shown: own != null);
        if (own != null) ShowBand(ownRow, own);
        list.Fill(bands, (RewardBandRow row, RewardBand band) =>
        {
            ShowBand(row, band);
            row.paper.Colour = band.First == band.Last ? RankPlace.MetalOf(band.First) : Colour.White;
        }, fromTop);

        void ShowBand(RewardBandRow row, RewardBand band) => row.Show(band, band.Label(dash, lastCounted));
    }
}

/// <summary>Some places and their reward.</summary>
public sealed class RewardBandRow : Component
{
    public Image paper;
    public RankPlace place;
    public Text namesText;
    public RewardRow rewards;

    public void Show(RewardBand band, string label)
    {
        if (label == $"{band.First}") place.Show(band.First);
        else place.Show(label);
        var items = ItemHelper.ParseItemStrToListItem(band.Reward);
        rewards.Show(items);
        namesText.Value = string.Join('\n', items.Select(item => ViewHelper.GetItemName(item.TempID)));
    }
}
