/*
 * Covers the base that the game stands on: texts, number formats, singletons, events,
 * notifications, item piles, pools and asset loading. Tests that need scenes, tables or frames
 * open a FormStage and step it by hand, because loads, flights and removals finish on later
 * frames. The small classes at the end are probes that count or pass on calls. Several services
 * are shared between tests, so tests that use them without a stage clear them themselves.
 */
using OrvEngine;
using OrvGame;
using OrvSDK;
using OrvTable;
using R3;

namespace OrvTests;

[Collection("host")]
public class CoreTests
{
    const int Coin = GameConstant.ITEM_TYPE_COIN, Diamond = GameConstant.ITEM_TYPE_DIAMOND;

    /// <summary>
    /// Marks with percent signs take a value as it is; marks with dollar signs take it as the key
    /// of another text. A language without a text of its own gives the bare key, and an unknown key
    /// comes back with "@" before it. Language.None reads as English.
    /// </summary>
    [Theory]
    [InlineData("known", Language.EN, "Gate 3\nof 5", "n 3 m 5")]
    [InlineData("known", Language.None, "Gate 3\nof 5", "n 3 m 5")]
    [InlineData("known", Language.KR, "known", "")]
    [InlineData("nested", Language.EN, "To the Gate", "place gate")]
    [InlineData("nested", Language.EN, "To the @nowhere", "place nowhere")]
    [InlineData("gate", Language.ES, "Puerta", "n 3")]
    [InlineData("unknown", Language.EN, "@unknown", "n 3")]
    public void Texts_of_keys(string key, Language language, string expected, string values)
    {
        using var stage = new FormStage();
        var texts = I18N.Instance;
        texts.Put(new Tab_Dictionaries { Id = "known", EN = "Gate <%n%>\\nof <%m%>" });
        texts.Put(new Tab_Dictionaries { Id = "nested", EN = "To the <$place$>" });
        texts.Put(new Tab_Dictionaries { Id = "gate", EN = "Gate", ES = "Puerta" });
        // Pairs of name and value: "n 3 m 5" becomes n = 3 and m = 5. An odd number of words would
        // fail at pair[1].
        var words = values.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        Assert.Equal(expected, texts.Translate(key, words.Chunk(2).ToDictionary(pair => pair[0], pair => pair[1]), language));
    }

    /// <summary>
    /// Digits are cut, not rounded: 105,390 is 105.39 thousand and shows as 105.3K. Two decimals
    /// fit below a hundred, one from there on, and zeros at the end are dropped.
    /// </summary>
    [Theory]
    [InlineData(999, "999")]
    [InlineData(1000, "1K")]
    [InlineData(12_345, "12.34K")]
    [InlineData(48_250, "48.25K")]
    [InlineData(105_390, "105.3K")]
    [InlineData(1_234_567, "1.23M")]
    [InlineData(2_500_000_000, "2.5G")]
    public void Numbers_stay_short(long count, string expected) => Assert.Equal(expected, StringUtils.ToShort(count));

    /// <summary>
    /// Hours run on past a day, so 90,000 seconds are 25 hours. The short form shows only the
    /// minutes within the hour, which makes the same value 00:00. Negative durations count as zero.
    /// </summary>
    [Theory]
    [InlineData(59, "00:00:59", "00:59")]
    [InlineData(3661, "01:01:01", "01:01")]
    [InlineData(90_000, "25:00:00", "00:00")]
    [InlineData(-5, "00:00:00", "00:00")]
    public void Durations(long seconds, string hours, string minutes) =>
        Assert.Equal((hours, minutes), (TimeUtils.SecToHmsFormat(seconds), TimeUtils.SecTommssFormat(seconds)));

    /// <summary>
    /// Parts weigh 10, 100 and 1000 counted from the last one: 1.2.3 gives 1000 + 200 + 30, while a
    /// lone 2 gives 20. An empty name leaves just the offset.
    /// </summary>
    [Theory]
    [InlineData("1.0.0", 0, 1000)]
    [InlineData("1.2.3", 0, 1230)]
    [InlineData("1.10.0", 0, 2000)]
    [InlineData("2", 0, 20)]
    [InlineData("", 7, 7)]
    public void Version_codes(string name, int offset, int code) => Assert.Equal(code, GameVersion.GetVersionCode(name, offset));

    [Fact]
    public void Services_live_until_all_are_disposed_together()
    {
        var first = Counter.Instance;
        Assert.Same(first, Counter.Instance);
        SingletonCreator.Dispose();
        Assert.NotSame(first, Counter.Instance);
        Assert.Equal((1, 1), (first.Inits, first.Ends));
        // Open has a public constructor, which Singleton refuses with a message naming the class.
        Assert.Contains(nameof(Open), Assert.Throws<InvalidOperationException>(() => Open.Instance).Message);
        // Ends the second Counter, made by the comparison above, so that it does not live on into
        // other tests.
        SingletonCreator.Dispose();
    }

    [Fact]
    public void Events_reach_those_who_asked_for_exactly_their_class()
    {
        var heard = "";
        // Nobody listens yet, and the event is not kept for later subscribers. The subscriber to
        // object stays silent too, although Shout derives from it.
        EventManager.Publish(new Shout());
        EventManager.GetEvent<Shout>().Subscribe(_ => heard += "a");
        EventManager.GetEvent<Shout>().Subscribe(_ => heard += "b");
        EventManager.GetEvent<object>().Subscribe(_ => heard += "c");
        EventManager.Publish(new Shout());
        EventManager.Clear();
        EventManager.Publish(new Shout());
        Assert.Equal("ab", heard);
    }

    [Fact]
    public void A_notification_runs_its_command_first_and_passes_over_who_has_gone()
    {
        using var stage = new FormStage();
        var (facade, heard) = (ApplicationFacade.Instance, "");
        facade.RegisterCommand("greet", () => new Act(() =>
        {
            heard += "command ";
            // Sent from within a command, this is delivered in full before Execute goes on, so
            // "inner" stands before "done".
            facade.SendNotification("inner");
            heard += "done ";
        }));
        facade.RegisterMediator(new Listener("first", "greet", () =>
        {
            heard += "first ";
            // Removed while "greet" is being delivered, the second listener must be passed over
            // although it had registered for it.
            facade.RemoveMediator("second");
        }));
        facade.RegisterMediator(new Listener("second", "greet", () => heard += "second "));
        facade.RegisterMediator(new Listener("third", "inner", () => heard += "inner "));
        facade.SendNotification("greet");
        Assert.Equal("command inner done first ", heard);
    }

    [Fact]
    public void Rewards_of_a_kind_are_one_pile_and_sorted_as_the_table_says()
    {
        using var stage = new FormStage();
        stage.LoadTables();
        var card = TableManager.GetItem().Values.First(row => !row.CanPile).Id;
        // Coins add up to 150, the two cards cannot pile and stay apart, and the entry with id 0
        // is dropped.
        var given = new[] { (card, 1), (Coin, 100), (Diamond, 5), (Coin, 50), (card, 1), (0, 7) }
            .Select(item => new Logic.Item { TempID = item.Item1, Count = item.Item2 }).ToList();
        var merged = ItemHelper.MergeItems(given, mergeIncludeBaseItems: true, sort: true);
        Assert.Equal([(Coin, 150), (Diamond, 5), (card, 1), (card, 1)], merged.Select(item => (item.TempID, item.Count)));
        // Without base items coins and diamonds are left out, and the two cards remain.
        Assert.Equal(2, ItemHelper.MergeItems(given, mergeIncludeBaseItems: false, sort: false).Count);
        // Merging must not add to the caller's own items.
        Assert.Equal(100, given[1].Count);
    }

    [Fact]
    public void What_was_gained_is_counted_when_it_has_flown_in()
    {
        using var stage = new FormStage();
        stage.LoadTables();
        var player = new PlayerProxy();
        ApplicationFacade.Instance.RegisterProxy(player);
        player.CurrentLevel.Value = 3;
        // The first 1000 coins count at once. The other 370 wait for their flight, so the counter
        // shows 1K while the player already owns 1370.
        foreach (var (count, flies) in new[] { (1000, false), (370, true) })
            player.MergeBags([new() { ID = 1, TempID = Coin, Count = count }], flies, tryAddSoldiersToFormation: false);
        FormStage.AddForm("Screen", UIFormType.Window, needCoinWindow: true);
        UIManager.Instance.ShowUI("Screen");
        var counter = Scenes.Find<CoinUI>()!.coinItems[1];
        Assert.Equal("1K", counter.coinCountTxt.Value);

        // One more than the 370 that wait, so no flight begins. The notification without a number
        // sets off the whole amount.
        ApplicationFacade.Instance.SendNotification(ApplicationFacade.HOME_UPDATE_COIN_ANI, 371L);
        stage.Frame();
        Assert.Null(Scenes.Find<CollectGoldVfx>());
        ApplicationFacade.Instance.SendNotification(ApplicationFacade.HOME_UPDATE_COIN_ANI);
        var seen = new HashSet<string>();
        Assert.True(stage.Until(() =>
        {
            seen.Add(counter.coinCountTxt.Value);
            return Scenes.Find<CollectGoldVfx>() == null;
        }));
        Assert.Equal("1.37K", counter.coinCountTxt.Value);
        // Between 10 and 21 different texts show that the counter climbs in steps instead of
        // jumping to its end.
        Assert.InRange(seen.Count, 10, 21);
        Assert.Equal(0, player.CoinCountAdded);
    }

    [Fact]
    public void Pools_lend_the_same_objects_again_and_keep_no_more_than_they_may()
    {
        using var stage = new FormStage();
        FormStage.AddForm("Arrow", UIFormType.Window);
        var pools = PoolSystem.Instance;
        const string Address = "Prefabs/UI/Arrow";
        var (first, second) = (pools.Spawn(Address)!, pools.Spawn(Address)!);
        Assert.True(pools.Recycle(Address, first));
        // Given back twice, the object must still be lent once: the second Spawn below has to
        // bring another one.
        pools.Recycle(Address, first);
        pools.Recycle(Address, second);
        stage.Frame();
        // The pool has kept the first, switched off, and destroyed the second as more than it may
        // hold.
        Assert.Equal((true, false, false), (first.Alive, first.Active, second.Alive));
        Assert.Same(first, pools.Spawn(Address));
        Assert.True(first.Active);
        Assert.NotSame(first, pools.Spawn(Address));
        Assert.False(pools.Recycle("Prefabs/UI/Nobody", first));
    }

    [Fact]
    public void What_is_left_of_a_battle_goes_back_to_its_pool_once()
    {
        using var stage = new FormStage();
        FormStage.AddForm("Arrow", UIFormType.Window);
        const string Address = "Prefabs/UI/Arrow";
        var pools = PoolSystem.Instance;
        var arrow = pools.Spawn(Address)!;
        // Switched off but not yet given back, the arrow still has to be collected.
        arrow.Active = false;
        arrow.AddComponent<Flight>().Follow(Address);
        pools.RecycleActiveVfx();
        Assert.Same(arrow, pools.Spawn(Address));
        // The arrow is lent anew and no longer belongs to the finished effect. Collecting again
        // must not take it from its new holder, so it stays active.
        pools.RecycleActiveVfx();
        Assert.True(arrow.Active);
    }

    [Fact]
    public void Loads_answer_later_and_are_shared_until_nobody_holds_them()
    {
        using var stage = new FormStage();
        string? heard = null;
        AssetLoader.LoadAssetAsync<string>("versions.txt", text => heard = text);
        Assert.Null(heard);
        stage.Frame();
        Assert.Contains("otaVersion", heard);
        Assert.Same(heard, AssetLoader.LoadAsset<string>("versions.txt"));
        // Two loads hold the text, so it takes two releases and a frame before a new load reads it
        // afresh.
        AssetLoader.ReleaseAsset("versions.txt");
        AssetLoader.ReleaseAsset("versions.txt");
        stage.Frame();
        Assert.NotSame(heard, AssetLoader.LoadAsset<string>("versions.txt"));
        // Starts as "?" so that an answer of null can be told from no answer.
        var missing = "?";
        AssetLoader.LoadAssetAsync<string>("nothing.txt", text => missing = text);
        stage.Frame();
        Assert.Null(missing);
        Assert.False(AssetLoader.IsAssetExist("nothing.txt"));
    }

    sealed class Act(Action action) : SimpleCommand
    {
        public override void Execute(Notification notification) => action();
    }

    sealed class Listener(string name, string interest, Action heard) : Mediator(name)
    {
        public override IEnumerable<string> ListNotificationInterests() => [interest];

        public override void HandleNotification(Notification notification) => heard();
    }

    sealed class Counter : Singleton<Counter>
    {
        /// <summary>
        /// Private, as Singleton demands; compare Open, whose public constructor is refused.
        /// </summary>
        Counter() { }

        public int Inits, Ends;

        public override void OnSingletonInit() => Inits++;

        public override void Dispose()
        {
            Ends++;
            base.Dispose();
        }
    }

    sealed class Open : Singleton<Open>
    {
        public Open() { }
    }

    sealed record Shout;

    sealed class Flight : VFXActionHelper
    {
        public void Follow(string path) => Begin(path);
    }
}
