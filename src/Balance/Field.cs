using System.Numerics;
using OrvEngine;
using OrvGame;
using OrvSDK;

namespace OrvBalance;

/// <summary>How a fight ended: for whom, after how many seconds, and with which share of each army.</summary>
/// <param name="Idlers">Units that neither struck nor went anywhere for more than four seconds.</param>
public readonly record struct Outcome(BattleResult Result, float Seconds, float BlueLeft, float RedLeft, int Idlers)
{
    public bool Won => Result == BattleResult.Win;
}

/// <summary>A battlefield without scene or server, on which fights run as fast as they can be calculated.</summary>
public sealed class Field : IDisposable
{
    /// <summary>No wave may last longer: by then weariness has ended it.</summary>
    public const float LongestFight = 90;

    const float Moved = 0.5f;
    const int Patience = 4;

    readonly string mData = Directory.CreateTempSubdirectory("dunmarch-battle-").FullName;

    public Field(string packedFolder, int seed)
    {
        Host = new(new() { ContentFolder = packedFolder, DataFolder = mData, Seed = seed });
        TableManager.LoadTablePackagedAsset(Host.Content.ReadBytes("text/tabletxts/dmtableconfig0"));
    }

    public HeadlessHost Host { get; }

    public static World World => Battle.Instance.World;

    /// <summary>Rows from the front into the player's grid; who finds no place in his row goes to the first free one.</summary>
    public static BattleFormation Army(FormationCellUnlock area, IEnumerable<IReadOnlyList<int>> rows, IEnumerable<int> heroes)
    {
        var grid = new FormationBigCell?[BattleConstants.FightScene.ROW_BLUE, BattleConstants.FightScene.COLUMN_BLUE];
        var free = CampFormation.Places().Where(place => area.Contains(place.Row, place.Column)).ToList();
        var homeless = new List<int>();
        var width = area.columnEnd - area.columnStart + 1;
        foreach (var (index, row) in rows.Index())
        {
            var start = area.columnStart - 1 + Math.Max(0, (width - row.Count) / 2);
            for (var i = 0; i < row.Count; i++)
                if (!Place(row[i], (6 - area.rowStart - index, start + i))) homeless.Add(row[i]);
        }
        foreach (var rank in homeless)
            if (free.Count > 0) Place(rank, free[0]);
        var army = new BattleFormation(BattleType.PVE) { formation = grid };
        army.SetHeroList([.. heroes.Zip(FormationCell.Platforms,
            (hero, platform) => new HeroCell(0, 0, RankIds.UnitOf(hero), RankIds.RankOf(hero), platform.Slot))]);
        return army;

        bool Place(int rank, (int Row, int Column) place)
        {
            if (!free.Remove(place)) return false;
            grid[place.Row, place.Column] = BattleHelper.CreateFormationBigCell(rank);
            return true;
        }
    }

    /// <summary>The enemy of a level file.</summary>
    public static void Prepare(Level level, BattleFormation army, (float Blue, float Red) suppress,
        BattleType type = BattleType.PVE)
    {
        var enemy = new BattleFormation(type) { formation = level.redFormation };
        enemy.SetHeroList(level.redHeroCells);
        Battle.Instance.CurrentLevelConfig = level;
        Battle.Instance.Init(new(level.levelId, type) { round = 1 + level.LaterWaves.Count }, enemy, army, suppress);
    }

    public static void Start()
    {
        Battle.Instance.Start();
        EventManager.Publish(new GameEvents.BattleStart(1));
        EventManager.Publish(new AbilityEvents.TriggerBattleStart());
    }

    /// <summary>One step; the player's heroes use their skills as soon as they can.</summary>
    public static void Step()
    {
        foreach (var hero in Battle.Instance.BlueHeroes)
            if (hero.AbilityManager.GetAbilityImp(AbilityBehavior.HeroSkill) is
                ManualAbilityImp { Toggled: true, IsWaitForTriggered: true } skill) skill.Lanuch();
        Battle.Instance.Step();
    }

    /// <summary>Fights to the end.</summary>
    public static Outcome Fight()
    {
        var battle = Battle.Instance;
        Start();
        var (blue, red) = (HpOf(World.BlueSides), HpOf(World.RedSides));
        var seen = new Dictionary<Member, (Vector3 Place, int Attacks, int Second)>();
        var idlers = new HashSet<Member>();
        for (var second = 0; !battle.IsOver && second < LongestFight * battle.LoadBattleInfos.round; second++)
        {
            for (var step = 0; step < 60 && !battle.IsOver; step++) Step();
            foreach (var member in World.BlueSides.Concat(World.RedSides))
            {
                var idle = seen.TryGetValue(member, out var last) && last.Attacks == member.attackTimes
                    && Vector3.Distance(last.Place, member.Position) <= Moved;
                if (!idle) seen[member] = (member.Position, member.attackTimes, second);
                else if (second - last.Second >= Patience) idlers.Add(member);
            }
        }
        return new(battle.Result, battle.Timer, HpOf(World.BlueSides) / blue, HpOf(World.RedSides) / red, idlers.Count);
    }

    public void Dispose()
    {
        Battle.Instance.Exit();
        GameBoot.Close(Host);
        Directory.Delete(mData, recursive: true);
    }

    static float HpOf(List<Member> members) => members.Sum(member => member.Hp);
}
