/*
 * Sells soldier cards for the price in a table row and runs the lucky pick that follows once
 * enough Fortune is in the bag. A paid draw also yields the row's Lucky items, multiplied by a
 * drawn factor. Offer lays out cards in LuckyOffer, and Pick takes them out one by one, so Offer
 * has to come first. LuckyOffer, LuckyPicks and Draws.LuckyTimes carry the state between these
 * requests.
 */
using Logic;

namespace OrvServer;

partial class Player
{
    public DrawCard Draws { get; set; } = new();

    // The cards of the last lucky draw that can still be picked, and how many were.
    public List<int> LuckyOffer { get; set; } = [];
    public int LuckyPicks { get; set; }
}

/// <summary>Soldier cards for coins, and the lucky pick that every draw brings nearer.</summary>
class DrawCardHandlers : Handlers
{
    const int OfferedCards = 3;

    static readonly Dictionary<int, double> LuckyColours = new() { [3] = 0.85, [4] = 0.15 };

    [Handles("logic-draw_card", Function = "drawcard")]
    S2C_DrawCard Draw(Player player, C2S_DrawCard request)
    {
        if (TableManager.GetSoldierDrawCardByID(request.TemID) is not { } row
            || !CardDraws.IsOnOffer(row.CardId, player.Draws.Times)) throw new Refusal($"{request.TemID} is not for sale");

        var consumed = player.Pay(Rewards(row.Price));
        var card = Game.Chance.PickSoldier(player, ItemHelper.ParseStrToDic<int, double>(row.ProbablyShow), row.Level);
        // The row maps factors to weights: the weight decides the chance and the key is the
        // factor. A drawn key of 2 turns 10 Lucky points into 20.
        var critical = Game.Chance.Pick(ItemHelper.ParseStrToDic<int, double>(row.LuckyCrit), share => share.Value).Key;
        var fortune = Rewards(row.Lucky).Select(points => (points.Template, points.Count * critical));
        player.Draws.Times++;
        player.Did("draw", grade: TableManager.GetItemByID(card)!.Color);
        return new S2C_DrawCard
        {
            RewardItems = { player.Bag.Add([(card, 1), .. fortune], Now) }, ConsumeItems = { consumed }, Critical = critical,
        };
    }

    // Who asks again without having picked sees the same cards.
    [Handles("logic-lucky_draw_card")]
    S2C_LuckyDrawCard Offer(Player player, C2S_LuckyDrawCard request)
    {
        if (player.Bag.Count(Fortune) < CardDraws.FortuneNeeded(player.Draws.LuckyTimes))
            throw new Refusal("Fortune is not full");
        // A shorter list means that a card was picked or none were laid out yet. With two of three
        // left, the rest is dropped and the picks count from zero again.
        if (player.LuckyOffer.Count < OfferedCards)
        {
            player.LuckyOffer.Clear();
            player.LuckyPicks = 0;
            while (player.LuckyOffer.Count < OfferedCards)
                player.LuckyOffer.Add(Game.Chance.PickSoldier(player, LuckyColours, player.RewardRank(), player.LuckyOffer));
        }
        return new S2C_LuckyDrawCard { Items = { player.LuckyOffer.Select(card => new Item { TempID = card, Count = 1 }) } };
    }

    // The first card is for the fortune, the others have their price.
    [Handles("logic-lucky_pick_card")]
    S2C_LuckyPickCard Pick(Player player, C2S_LuckyPickCard request)
    {
        if (!player.LuckyOffer.Remove(request.TempID)) throw new Refusal("That card is not on offer");
        // Read before it is raised below, so the first pick costs what Offer checked for. From
        // LuckyTimes 4, the first pick is priced with 4 and later ones with 5.
        var luckyDraws = player.Draws.LuckyTimes;
        var price = ++player.LuckyPicks == 1 ? (Fortune, CardDraws.FortuneNeeded(luckyDraws))
            : CardDraws.PriceOfPick(request.TempID, player.LuckyPicks, luckyDraws)!.Value;
        if (player.LuckyPicks == 1) player.Draws.LuckyTimes++;
        return new S2C_LuckyPickCard
        {
            ConsumeItems = { player.Pay([price]) }, Items = { player.Bag.Add([(request.TempID, 1)], Now) },
            LuckyTimes = player.Draws.LuckyTimes,
        };
    }

    public override void Describe(Player player, UserData data) => data.DrawCard = player.Draws;
}
