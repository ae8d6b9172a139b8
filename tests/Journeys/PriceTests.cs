/*
 * Sends a player who lacks the money to places where something is sold and checks the words that
 * say so. The first test pairs each expected text with a buying action; its loop runs the action,
 * notes the quick shop or the passing message that appears, and goes home for the next one. On the
 * way the local Press stores in price the currency that PriceOn finds on a button, and the loop
 * puts it before the words. The second test expects the plain message while the shop is closed.
 */
using OrvEngine;

namespace OrvTests;

/// <summary>Whoever cannot pay reads what lacks.</summary>
[Collection("host")]
public class PriceTests
{
    [Fact]
    public void Every_seller_names_what_the_player_lacks()
    {
        using var game = TestGame.InGuild((server, player) =>
        {
            server.Join(player);
            player.PrivilegeEnds.Clear();
            player.Bag.Items.RemoveAll(item => item.TempID is Coins or Prisms or RecruitsWrit);
            player.Bag.Add([(Ysolde, 1), (Ysolde - 1, 50)], server.Now);
            player.Bag.Items.Find(item => item.TempID == Ysolde)!.Level = 13;
            player.ChestSlots[GameConstant.BOX_TYPE_SOLDIER] = new(SoldierChest, server.Now);
            // Today's counters start as used, so that the sellers ask for a price instead of
            // granting a free turn.
            var today = player.Today;
            (today.FastMarches, today.FreeVaultDraws, today.FreeThrows) = (1, 1, 5);
            today.ChancesUsed = new() { ["daily_gold"] = 2, ["battle_hall"] = 3 };
        });
        game.Play(seconds: 5); // until the first prices are known
        (string Lack, Action Buy)[] sellers =
        [
            ("[Prisms] More Prisms: You need 50 more", () => Press("buyIdleBtn", "getRewardBtn")),
            ("[Prisms] More Prisms: You need 48 more", () => Press("soilderButton", "coinBtnImage")),
            ("[Crowns] More Crowns: You need 1070 more", () =>
            {
                game.Press(MainChromeTap.Card);
                game.Press<CardPageItem>(card => card.mData!.TempID == Ysolde);
                Press("levelUpBtn");
            }),
            ("[Crowns] Not enough Crowns", () =>
            {
                game.OpenGuildHouse();
                Press("btnDonation", "donateBtn");
            }),
            ("[Guild Merit] Not enough Guild Merit", () =>
            {
                game.OpenGuildHouse();
                Press("btnShop", "buyBtn");
            }),
            ("[Tarnstone] Not enough Tarnstone", () =>
            {
                game.OpenBuilding(VenturesBuilding.exchange_shop);
                Press("buyBtn");
            }),
            ("More Prisms: You need 20 more", () =>
            {
                game.OpenHall();
                Press("inspireBtn", "rightBtn");
            }),
            ("[Crowns] More Crowns: You need 3000 more", () =>
            {
                game.OpenMusterHall();
                Press("drawBtn");
            }),
            ("More Prisms: You need 120 more", () =>
            {
                game.OpenVault();
                Press("openOneBtn", "rightBtn");
            }),
            ("More Prisms: You need 30 more", () =>
            {
                game.PressSideButton("dice_board");
                Press("btnThrowDice", "rightBtn");
            }),
            ("More Prisms: You need 20 more", () =>
            {
                game.OpenChallenge(ChallengeEntry.DAILYMONEY);
                Press("addTimesBtn", "rightBtn");
            }),
            ("More Crowns: You need 40 more", () =>
            {
                game.EnterBattle();
                Press("cardBtn");
            }),
        ];
        // Press writes to price through its closure, and a later press in the same action replaces
        // what an earlier one left.
        var (told, price) = (new List<string>(), "");
        foreach (var (_, buy) in sellers)
        {
            buy();
            game.Until(() => game.Shows<ShopQuickUI>() || game.Shows<UITopMessagePopup>());
            // The quick shop gives title and amount, as in "More Prisms: You need 50 more";
            // without it the message alone is taken.
            told.Add(price + (Scenes.Find<ShopQuickUI>() is { } shop ? $"{shop.textTitle.Value}: {shop.missingText.Value}"
                : Scenes.Find<UITopMessagePopup>()!.messageText.Value));
            // After the last seller the count equals the number of sellers, and the way home,
            // which only a next one needs, is skipped.
            while (told.Count < sellers.Length && Front is not HomePage)
            {
                game.Key("Escape");
                game.Play(seconds: 1);
            }
        }
        Assert.Equal(sellers.Select(seller => seller.Lack), told);

        void Press(params string[] buttons)
        {
            foreach (var name in buttons)
            {
                game.Play(seconds: 1);
                // The picture is read before the press, because the press may take the button off
                // the screen.
                price = PriceOn(name);
                game.Press(name);
            }
        }
    }

    [Fact]
    public void While_the_shop_is_closed_it_is_only_said()
    {
        using var game = TestGame.AtHome(clearedLevels: 5, player => player.Bag.Items.RemoveAll(item => item.TempID == Coins));
        foreach (var (item, words) in new[]
                 {
                     (Coins, "Not enough Crowns"), (Prisms, "Not enough Prisms"), (Tarnstone, "Not enough Tarnstone"),
                 })
        {
            MissingMoney.Tell(item);
            AssertTold(words);
            // Check has to return false and also show the same message by itself, without a call
            // to Tell.
            Assert.False(Purchases.Check([[item, 100]], ""));
            AssertTold(words);
        }
        game.EnterBattle();
        game.Press("cardBtn");
        AssertTold("Not enough Crowns");

        void AssertTold(string words)
        {
            Assert.Equal(words, game.Until<UITopMessagePopup>().messageText.Value);
            // Waiting for the message to go keeps the next assertion from reading this one again.
            game.Until(() => !game.Shows<UITopMessagePopup>());
        }
    }

    // The drawing beside the price on a button, if it has one.
    static string PriceOn(string name)
    {
        var drawings = Scenes.FindAll<Image>().Where(image => image.Object.GetInParents<Button>()?.Name == name)
            .Select(image => image.Sprite?.Name).ToList();
        // A sprite is matched as "icons/" plus the item's Icon; an image without a sprite gives
        // null and fits no item.
        var currency = TableManager.GetItem().Values.FirstOrDefault(item => drawings.Contains($"icons/{item.Icon}"));
        return currency == null ? "" : $"[{I18N.T(currency.Name)}] ";
    }
}
