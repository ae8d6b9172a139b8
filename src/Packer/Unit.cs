using OrvGame;
using OrvTable;
using static OrvGame.Currencies;
using static OrvGame.ItemHelper;

namespace OrvPacker;

/// <summary>
/// A kind of unit as its author writes it: one line, with values for a single soldier of the first rank. All tables that speak of
/// the unit are made from it.
/// </summary>
public class Unit
{
    // The ability with which a hero shows himself on a screen.
    const int Parade = 90001;

    const double SoldierGrowth = 2.1, HeroGrowth = 1.2;
    const double BossPower = 2000, HealthSpread = 0.3;
    const int FirstUnlockId = 101;
    const int SoldierRanks = 12, HeroLevels = 40, HeroFragments = 30;
    const int WalletColors = 10; // a wallet hero's colour is so much above that of the hero it is named after

    static readonly string[] SpeciesNames = ["", "Human", "Orc", "Elf", "Undead"];
    static readonly string[] ProfessionNames = ["", "Warrior", "Ranged", "Assassin", "Support"];
    static readonly string[] CommonSkills = ["10001", "10002", "10003", "10004", "19011"]; // too plain to be shown
    static readonly string[] Tags = ["guard", "sweeper", "raider", "healer", "marksman", "leader"];
    static readonly int[] KeyFrames = [0, 12, 15, 12, 17];

    // How many soldiers stand in a troop at each rank.
    static readonly Dictionary<string, int[]> Troops = new()
    {
        ["Band"] = [3, 3, 5, 5, 7, 7, 9, 9, 9, 9, 9, 9],
        ["Squad"] = [2, 2, 3, 3, 4, 4, 6, 6, 6, 6, 6, 6],
        ["Pair"] = [1, 1, 2, 2, 3, 3, 4, 4, 4, 4, 4, 4],
        ["Two"] = [2],
        ["Lone"] = [1],
        ["Boss"] = [1],
        ["Minion"] = [1], // called onto the field by bosses
        ["Helper"] = [1], // called by heroes, with as many levels as they have
    };

    static readonly double[] SoldierPower = [0, 100, 135, 180, 240];
    static readonly double[] HeroPower = [0, 0, 350, 350 * 1.15, 350 * 1.3];

    internal SourceLine Source { get; init; } = null!;

    public string Letter = "";
    public int Mob;
    public string Species = "", Profession = "";
    public int Color;
    public string Troop = ""; // empty for heroes
    public int Pattern; // of those that a troop of three may have
    public float Hp, Atk, Def, AtkSpeed;
    public float Reach; // 0 for melee
    public float Speed;
    public int Search;
    public List<float> Box = [];
    public int Passed; // the stage that opens it
    public List<string> Skills = [];
    public List<string> Sources = []; // where its cards come from
    public string Tag = ""; // what a soldier is good for

    public bool IsHero => Troop == "";
    public bool IsSoldier => Type == SoldierType.Soldier;
    bool IsBoss => Troop == "Boss";
    bool IsCalled => Troop is "Minion" or "Helper";
    bool GrowsAsHero => IsHero || Troop == "Helper";
    double Growth => GrowsAsHero ? HeroGrowth : SoldierGrowth;
    SoldierType Type =>
        IsHero ? SoldierType.Hero : IsBoss ? SoldierType.Boss : IsCalled ? SoldierType.Summon : SoldierType.Soldier;

    // Bosses have no form on the player's side.
    public int PlayerId => IsBoss ? UnitForms.Enemy(Mob) : UnitForms.Player(Mob);
    public int EnemyId => IsHero ? PlayerId : UnitForms.Enemy(Mob);
    int Ranks => GrowsAsHero ? HeroLevels : SoldierRanks;
    bool IsWalletHero => Color > WalletColors;

    // Of the cell's styles, the one that stands so many soldiers in its middle.
    int StyleAt(int rank) => (int)(SizeAt(rank) switch
    {
        2 => FormationCellStyle.Two,
        4 => FormationCellStyle.Four,
        6 => FormationCellStyle.Six,
        _ => FormationCellStyle.Nine,
    });

    /// <summary>Also the id of its row in rank_data.</summary>
    public int CardId(int rank) => RankIds.Of(PlayerId, rank);

    public int SizeAt(int rank)
    {
        if (IsHero) return 1;
        var sizes = Troops[Troop];
        return sizes[Math.Min(rank, sizes.Length) - 1];
    }

    // Two equal cards make one of the next rank, which is worth a little more than both.
    public double PowerAt(int rank) =>
        (IsHero ? HeroPower[Color % WalletColors] : IsBoss ? BossPower : SoldierPower[Color]) * Math.Pow(Growth, rank - 1);

    /// <summary>The rank whose power is nearest to this one.</summary>
    public int RankFor(double power) => Math.Clamp(1 + (int)Math.Round(Math.Log(power / PowerAt(1), Growth)), 1, Ranks);

    // The whole troop as a level file writes it; the enemy's abilities always work at level 1. Some soldiers of a troop have more
    // hit points than others, so that they don't all fall at the same moment.
    public string TroopText(int unitId, int rank, double scale)
    {
        var slots = TroopPatterns.Find(StyleAt(rank), SizeAt(rank), PatternAt(rank))!;
        var by = FormattableString.Invariant($"{scale:0.###}");
        var cells = Enumerable.Range(0, 9).Select(slot => Array.IndexOf(slots, slot) is >= 0 and var place
            ? $"{unitId},{rank},{slot},{by},{Health(place)},{by},1|" : "|");
        return $"{StyleAt(rank)}*{string.Concat(cells)}";

        string Health(int place)
        {
            var share = slots.Length == 1 ? 1 : 1 - HealthSpread + 2 * HealthSpread * place / (slots.Length - 1);
            return FormattableString.Invariant($"{scale * share:0.###}");
        }
    }

    public void AddRows(TableSet tables)
    {
        if (Array.IndexOf(SpeciesNames, Species) < 1) throw Source.Error($"There is no species {Species}.");
        if (Array.IndexOf(ProfessionNames, Profession) < 1) throw Source.Error($"There is no profession {Profession}.");
        if (!IsHero && !Troops.ContainsKey(Troop)) throw Source.Error($"There is no troop {Troop}.");
        if (IsSoldier && !Tags.Contains(Tag)) throw Source.Error($"There is no tag {Tag}.");
        if (Box.Count != 2) throw Source.Error("A box has a width and a height.");

        tables.Add("models_act", new Tab_ModelsAct
        {
            ModelId = Mob, Name = NameKey, Box = [Text(Box[0]), Text(Box[1])], Scale = 1, UiCardScale = 1, UiTowerScale = 1,
            UiShow = IsHero ? Parade : 0, UiIdle = "ui_idle",
        }, Source);
        var opens = Passed > 0 ? AddUnlock(tables) : 0;
        foreach (var id in new[] { PlayerId, EnemyId }.Distinct()) tables.Add("soldiers", Soldier(id, opens), Source);
        if (IsHero) AddHeroCard(tables);
        for (var rank = 1; rank <= Ranks; rank++)
        {
            tables.Add("rank_data", Rank(rank), Source);
            tables.Add("rank_data_monster", EnemyRank(rank), Source);
            if (IsSoldier) tables.Add("item", Card(CardId(rank), ITEM_TYPE_SOLDIER, rank), Source);
        }
    }

    string NameKey => $"soldier_{Mob}_name";
    List<string> SourceIds => [.. Sources.Select(source => $"src_{source}")];
    string DescKey => $"soldier_{Mob}_desc";

    int AddUnlock(TableSet tables)
    {
        var id = FirstUnlockId + tables["unlock"].Cast<Tab_Unlock>().Count(row => row.Function == "soldiers");
        tables.Add("unlock", new Tab_Unlock
        {
            Id = id, Name = NameKey, Function = "soldiers", ContentShow = PlayerId, Desc = "unlock_lab_01",
            UnlockType = "stage_point", UnlockCondition = Passed,
        }, Source);
        return id;
    }

    Tab_Soldiers Soldier(int id, int opens) => new()
    {
        Id = id, Desc = DescKey, SoldiersType = (int)Type, Mob = Mob, Radius = Box[0] / 2, Mass = 1,
        Species = Array.IndexOf(SpeciesNames, Species), Profession = Array.IndexOf(ProfessionNames, Profession),
        AttackType = Reach == 0 || IsBoss ? 1 : 2, Color = Color, Name = NameKey, Dec = IsHero ? $"soldier_{Mob}_title" : DescKey,
        Troops = SizeAt(1), SkillId = Skills, AttackKeyframe = KeyFrames[Array.IndexOf(ProfessionNames, Profession)],
        Showskill = [.. Skills.Where(skill => !CommonSkills.Contains(skill))],
        Source = IsWalletHero ? ["src_oathmarks"] : SourceIds, SourceHero = IsHero ? SourceIds : [],
        TagDic = Tag == "" ? "" : $"[[soldier_tag_{Tag},{Array.IndexOf(Tags, Tag) + 1}]]",
        IsBack = Profession is "Ranged" or "Support" ? 1 : 0, Icon = $"soldire_avatar_{Mob}", Unlock = opens, SearchType = Search,
        NftType = IsWalletHero ? 1 : 0,
    };

    // Hit points, attack and defence of one soldier: the troop's grow, and are shared by more of them.
    float Grown(float value, int rank) => (float)(value * Math.Pow(Growth, rank - 1) * SizeAt(1) / SizeAt(rank));

    float AttackRange => Reach == 0 ? 1 : Reach;
    float LockRange => Reach == 0 ? 8 : Reach + 4;
    int PatternAt(int rank) => SizeAt(rank) == 3 ? Pattern : 0;

    Tab_RankData Rank(int rank) => new()
    {
        Id = CardId(rank), SoldiersId = PlayerId, Level = rank,
        Number = SizeAt(rank), FormationStyle = StyleAt(rank), FormationType = PatternAt(rank),
        Hp = (int)MathF.Round(Grown(Hp, rank)),
        Atk = (int)MathF.Round(Grown(Atk, rank)),
        Def = (int)MathF.Round(Grown(Def, rank)),
        AttMoveSpeed = Speed, AtkSpeed = AtkSpeed, AttAtkRange = AttackRange, RunRange = AttackRange, LockRange = LockRange,
        UpgradeConsume = IsHero && rank < Ranks ? UpgradePrice(rank) : "",
        Fighting = (float)(PowerAt(rank) / SizeAt(rank)), FightingShow = (int)Math.Round(PowerAt(rank)),
    };

    Tab_RankDataMonster EnemyRank(int rank) => new()
    {
        Id = RankIds.Of(EnemyId, rank), SoldiersId = EnemyId, Level = rank, SkillLevel = 1,
        Hp = Grown(Hp, rank), Atk = Grown(Atk, rank), Def = Grown(Def, rank),
        AttMoveSpeed = Speed, AtkSpeed = AtkSpeed, AttAtkRange = AttackRange, RunRange = AttackRange, LockRange = LockRange,
        Fighting = (float)(PowerAt(rank) / SizeAt(rank)),
    };

    // Fragments are spread over twelve heroes, while all Oathmarks may go to one. Twenty levels come quickly, so that whom the
    // player prefers soon counts in a fight.
    string UpgradePrice(int level)
    {
        var (material, count) = IsWalletHero ? (Oathmarks, 5 * ((level + 3) / 4))
            : (FragmentId, level < 20 ? 4 : level < 30 ? 10 : 22);
        return $"[[{Coins},{Math.Round(100 * Math.Pow(HeroGrowth, level))}],[{material},{count}]]";
    }

    int FragmentId => CardId(0);

    // Level 0 is the hero that is not owned yet, who shows the values that he will begin with. Wallet heroes have no fragments.
    void AddHeroCard(TableSet tables)
    {
        tables.Add("item", Card(CardId(1), ITEM_TYPE_HERO, 0), Source);
        var first = Rank(1);
        tables.Add("rank_data", new Tab_RankData
        {
            Id = FragmentId, SoldiersId = PlayerId, Number = 1, Hp = first.Hp, Atk = first.Atk, Def = first.Def,
            UpgradeConsume = IsWalletHero ? "" : $"[[{FragmentId},{HeroFragments}]]",
        }, Source);
        if (IsWalletHero) return;
        var piece = Card(FragmentId, ITEM_TYPE_HERO_FRAGMENT, 0);
        piece.MappingSheet = "item";
        piece.MappingId = CardId(1);
        tables.Add("item", piece, Source);
    }

    Tab_Item Card(int id, int type, int rank) => new()
    {
        Id = id, Name = NameKey, Desc = DescKey, ItemType = type, Color = Color, Icon = $"soldire_avatar_{Mob}",
        MappingSheet = "rank_data", MappingId = id, CanPile = type != ITEM_TYPE_HERO, Sort = type, ItemLevelShow = rank,
        ItemTag = Array.IndexOf(SpeciesNames, Species), CanIssuedToBag = 1,
    };

    static string Text(float number) => FormattableString.Invariant($"{number:0.##}");
}
