using Logic;
using OrvTable;
using Progress = Logic.S2C_SpeciesDungeonInfo.Types.DungeonInfo;

namespace OrvServer;

partial class Player
{
    // By species: the highest level that is won, and the power of the strongest army that has won any.
    public Dictionary<int, Progress> Grounds { get; set; } = [];
}

/// <summary>The Proving Grounds: a ladder for each species, and one pool of chances for what is won again.</summary>
class SpeciesDungeonHandlers : Handlers
{
    const string Mode = GroundsRules.Function;

    [Handles("logic-sp_dungeon_info", Function = Mode)]
    S2C_SpeciesDungeonInfo Look(Player player, C2S_SpeciesDungeonInfo request) => new()
    {
        Dungeons = { player.Grounds }, LeftChallengTimes = ChancesOf(player).Left, LeftBuyTimes = ChancesOf(player).LeftToBuy,
    };

    [Handles("logic-sp_dungeon_buy", Function = Mode)]
    S2C_SpeciesDungeonBuy Buy(Player player, C2S_SpeciesDungeonBuy request)
    {
        var chances = ChancesOf(player);
        return new() { Consume = { chances.Buy() }, LeftChallengTimes = chances.Left, LeftBuyTimes = chances.LeftToBuy };
    }

    [Handles("logic-sp_dungeon_challenge", Function = Mode)]
    S2C_SpeciesDungeonChallenge Challenge(Player player, C2S_SpeciesDungeonChallenge fight)
    {
        var level = TableManager.GetSpeciesDungeonByID(fight.LevelID) ?? throw new Refusal($"There is no level {fight.LevelID}");
        var progress = player.Grounds.GetValueOrDefault(level.DungeonType) ?? new();
        var next = GroundsRules.PlaceAfter(progress.LevelID);
        if (level.Sort > next || !player.HasOpened(GroundsRules.FunctionOf(level.DungeonType)))
            throw new Refusal($"Level {level.Id} is not open yet");

        var isFirst = level.Sort == next;
        if (fight.IsQuick)
        {
            if (!level.CanSweep(next, progress.MaxEFT)) throw new Refusal($"Level {level.Id} cannot be swept");
            ChancesOf(player).Use();
        }
        else
        {
            // A fight is answered even without a chance, since its player waits on the field.
            var pays = fight.IsSucess && (isFirst || ChancesOf(player).TryUse());
            if (!pays) return new() { MaxEFT = progress.MaxEFT };
            if (isFirst) progress.LevelID = level.Id;
            progress.MaxEFT = Math.Max(progress.MaxEFT, PowerIn(player, level));
            player.Grounds[level.DungeonType] = progress;
        }
        player.Did("mode", Mode);
        return new() { MaxEFT = progress.MaxEFT, Rewards = { player.Bag.Add(Rewards(level.Reward), Now) } };
    }

    static DailyChances ChancesOf(Player player) => new(player, Mode, ChancePrices.SpeciesDungeon);

    // The army of the road does not stand in for one that was never saved: it holds all species.
    int PowerIn(Player player, Tab_SpeciesDungeon level)
    {
        var formation = FormationType.Sp1 + level.DungeonType - 1;
        return player.Formations.ContainsKey((int)formation) ? PowerOf(player, formation) : 0;
    }
}
