/*
 * Checks how armies are described outside a running fight: which formation a battle uses, how
 * bonuses add up, how a saved formation becomes an army and how a card maps to a unit. The
 * constructor initialises the shared CampManager on a ClientStage that Dispose closes again. The
 * saved formation is built by hand in the server's message types and turned into a
 * BattleFormation. Heroes for the defence come through Give, which merges them into the player's
 * bags before the formation is initialised.
 */
using Logic;
using Target = OrvGame.AttributeBuffsDataProxy.Target;

namespace OrvTests;

// Armies as others see them: their strength, their bonuses, their place on the other side of the field.
[Collection("host")]
public sealed class FormationArmyTests : IDisposable
{
    const int Slinger3 = 111080103;

    /// <summary>
    /// Field initialisers run before the constructor's body, so the stage is open when CampManager
    /// is initialised. xUnit makes a new object for each test case, and with it a new stage.
    /// </summary>
    readonly ClientStage mStage = new();

    public FormationArmyTests() => CampManager.Instance.Init();

    /// <summary>
    /// The way back is not always the way there. PVE and Tower share formation 0, PVP and the
    /// arena's editor share 1, so the number leads back to PVE and PVP alone.
    /// </summary>
    [Theory]
    [InlineData(BattleType.PVE, 0, BattleType.PVE)]
    [InlineData(BattleType.Tower, 0, BattleType.PVE)]
    [InlineData(BattleType.PVP, 1, BattleType.PVP)]
    [InlineData(BattleType.SpDungeon3, 4, BattleType.SpDungeon3)]
    [InlineData(BattleType.DailyMoney, 6, BattleType.DailyMoney)]
    [InlineData(BattleType.DailyBoss, 7, BattleType.DailyBoss)]
    [InlineData(BattleType.NTFDefense, 8, BattleType.NTFDefense)]
    [InlineData(BattleType.NTFAttack, 9, BattleType.NTFAttack)]
    [InlineData(BattleType.LEGENDFormationEditor, 10, BattleType.LEGEND)]
    [InlineData(BattleType.GuildPvpDefense, 11, BattleType.GuildPvpDefense)]
    [InlineData(BattleType.GuildPvp, 12, BattleType.GuildPvp)]
    [InlineData(BattleType.ArenaFormationEditor, 1, BattleType.PVP)]
    public void Each_kind_of_battle_has_its_formation(BattleType battle, int formation, BattleType back)
    {
        Assert.Equal(formation, LoadBattleSceneCommand.ParseFormationType(battle));
        Assert.Equal(back, LoadBattleSceneCommand.ParseFormationType2BattleType(formation));
    }

    // Buff 1001 gives 1 % attack, 1002 hit points, 1003 defence.
    [Fact]
    public void Bonuses_of_all_sources_add_up()
    {
        var army = new BattleFormation(BattleType.PVE);
        Assert.Equal(0, army.GetPowerBuffPercentage(Target.Soldier));
        army.AddBuff(new MapValueAttributeBuffs(new Dictionary<int, int> { [1001] = 10, [1003] = 5 }));
        army.AddBuff(new MapValueAttributeBuffs(new Dictionary<int, int> { [1001] = 20 }));
        // 10 % and 20 % from two sources are added, not multiplied: 0.3, not 0.32.
        Assert.Equal(0.3f, army.GetBuffRate(Target.Soldier)["atk_rate"], 0.0001f);
        // The mean of three rates: attack 0.3, defence 0.05 and hit points 0 make 0.35 / 3, about
        // 0.117. Heroes profit from these buffs just as soldiers do.
        Assert.Equal(0.35f / 3, army.GetPowerBuffPercentage(Target.Hero), 0.0001f);
    }

    [Fact]
    public void Another_players_army_stands_on_the_enemys_side()
    {
        // The rows and columns have to exist before a place can be set by its index, so all 5 by 6
        // are added empty first.
        var saved = new Formation();
        for (var row = 0; row < 5; row++)
        {
            saved.Row.Add(new Formation.Types.Row());
            for (var column = 0; column < 6; column++) saved.Row[row].Col.Add(new Formation.Types.Pos());
        }
        saved.Row[0].Col[5] = new() { ID = 1, TempID = Slinger3 };
        saved.Row[4].Col[0] = new() { ID = 2, TempID = 999 }; // no card that we know
        saved.Heros.Add(new Formation.Types.Hero { ID = 3, TempID = Ysolde, Pos = HeroPosType.Behind });
        saved.Heros.Add(new Formation.Types.Hero { ID = 4, TempID = Tobin });
        var army = ServerFormations.Parse2BattleFormation(BattleType.PVP, saved, [new() { ID = 3, TempID = Ysolde, Level = 12 }]);
        // Row 0, column 5 of the saved grid comes out at row 4, column 7 of the battle's.
        Assert.Equal(Slinger3, army.formation![4, 7]!.GetRankDataId());
        // Cast flattens the two-dimensional array. The unknown card leaves its place empty and is
        // reported by its template id instead.
        Assert.Single(army.formation.Cast<FormationBigCell?>(), troop => troop != null);
        Assert.Equal([999], army.UnknownCards);
        // Ysolde's level 12 comes from the card handed in with the same ID. Tobin has no such card
        // and gets level 1; as his Pos was never set, he lands on the left.
        Assert.Equal([(12, HeroSlot.Behind), (1, HeroSlot.Left)], army.heroCells.Select(hero => (hero.level, hero.slot)));
    }

    [Fact]
    public void Without_heroes_of_a_wallet_the_strongest_defend()
    {
        Give(Ysolde, 5, Tobin, 9, 211030101, 1, 211110101, 7);
        CampManager.Instance.InitNFTDefenseFormation();
        var defence = CampManager.Instance.GetFormation((int)FormationType.NftDefense);
        // By falling level: 9 on the left, 7 on the right, 5 behind. The fourth hero, with level
        // 1, finds no place.
        Assert.Equal([(Tobin / 100, HeroSlot.Left), (2111101, HeroSlot.Right), (Ysolde / 100, HeroSlot.Behind)],
            defence.HeroCellList.Select(hero => (hero.heroId, hero.slot)));
        Assert.Equal(0, CampManager.Instance.GetCurNFTHeroCount());
    }

    /// <summary>
    /// A soldier's level is read from its template, 3 for Slinger3 in spite of Level 7, while a
    /// hero's is the card's Level. What is no unit gives -1 but keeps its Level, as 999 does with
    /// 2.
    /// </summary>
    [Theory]
    [InlineData(Slinger3, 7, Slinger3 / 100, 3, false, false)]
    [InlineData(Ysolde, 7, Ysolde / 100, 7, true, false)]
    [InlineData(211010100, 0, Ysolde / 100, 0, false, true)]
    [InlineData(Coins, 0, -1, 0, false, false)]
    [InlineData(999, 2, -1, 2, false, false)]
    public void A_card_stands_for_a_unit(int template, int level, int soldier, int rank, bool hero, bool fragment)
    {
        // Given this very moment, by a server whose clock is ahead of ours.
        var card = new Item { ID = 1, TempID = template, Level = level, CreateTime = long.MaxValue };
        Assert.Equal((soldier, rank, hero, fragment),
            (card.SoldierId(), card.SoldierLevel(), card.IsHero(), card.IsHeroFragment()));
        // Even the largest possible CreateTime must not count as a cool-down.
        Assert.False(card.IsNFTHero() || card.IsInCoolDown());
    }

    public void Dispose() => mStage.Dispose();

    /// <summary>
    /// Takes pairs of template and level and numbers the cards from 1. An odd count would throw, as
    /// the last chunk has no level. The cards are not put into a formation here, so the test's own
    /// call does that.
    /// </summary>
    static void Give(params int[] heroesAndLevels) => PlayerProxy.Instance.MergeBags(
        [.. heroesAndLevels.Chunk(2).Select((hero, i) =>
            new Item { ID = (ulong)i + 1, TempID = hero[0], Count = 1, Level = hero[1] })],
        setCurrencyAnimationData: false, tryAddSoldiersToFormation: false);
}
