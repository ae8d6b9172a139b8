using OrvBalance;

namespace OrvTests;

/// <summary>Fights without scene or server: stages of the road against armies of our choice.</summary>
sealed class BattleField : IDisposable
{
    readonly Field mField;

    public BattleField(int seed = 1) => mField = new(PackedContent.Folder, seed);

    public static World World => Battle.Instance.World;

    /// <summary>The player's army, by ranks (unit * 100 + rank): troops from the front row's middle, heroes beside.</summary>
    public static BattleFormation Army(params int[] ranks)
    {
        int[] columns = [2, 1, 3, 4, 0, 5];
        HeroSlot[] slots = [HeroSlot.Left, HeroSlot.Right, HeroSlot.Behind];
        var heroes = ranks.Where(rank => rank / 100 > GameConstant.HERO_ID_START_POINT).ToArray();
        ranks = [.. ranks.Where(rank => rank / 100 <= GameConstant.HERO_ID_START_POINT)];
        var army = new BattleFormation(BattleType.PVE) { formation = new FormationBigCell?[6, 6] };
        for (var i = 0; i < ranks.Length; i++)
            army.formation[5 - i / columns.Length, columns[i % columns.Length]] = BattleHelper.CreateFormationBigCell(ranks[i]);
        army.SetHeroList([.. heroes.Zip(slots, (hero, slot) => new HeroCell(0, 0, hero / 100, hero % 100, slot))]);
        return army;
    }

    /// <summary>Both armies stand on the field.</summary>
    public void Prepare(int stage, BattleFormation army, LoadBattleInfo? info = null)
    {
        var level = Level.LoadLevel(GameConstant.LEVEL_MAIN_ID_START + stage);
        var enemy = new BattleFormation(BattleType.PVE) { formation = level.redFormation };
        enemy.SetHeroList(level.redHeroCells);
        Battle.Instance.CurrentLevelConfig = level;
        Prepare(info ?? new(level.levelId, BattleType.PVE), enemy, army);
    }

    /// <summary>A frame of the player's clock. The fight itself goes on by its own steps.</summary>
    public void Frame() => mField.Host.Frame();

    /// <summary>An enemy of our choice, by the ranks that the player has of the same units.</summary>
    public void Prepare(int[] enemy, BattleFormation army)
    {
        var red = new BattleFormation(BattleType.PVE) { formation = new FormationBigCell?[10, 10] };
        for (var i = 0; i < enemy.Length; i++)
        {
            var troop = red.formation[9, 5 - i] = BattleHelper.CreateFormationBigCell(enemy[i]);
            foreach (var soldier in troop.cells) soldier.soldierId += soldier.soldierId % 2;
        }
        Prepare(new(0, BattleType.PVE), red, army);
    }

    static void Prepare(LoadBattleInfo info, BattleFormation enemy, BattleFormation army) =>
        Battle.Instance.Init(info, enemy, army, (1, 1));

    /// <summary>Fights to the end, or for two minutes.</summary>
    public static (BattleResult Result, float Seconds) Fight()
    {
        var battle = Battle.Instance;
        Field.Start();
        while (!battle.IsOver && battle.Timer < 120) battle.Step();
        return (battle.Result, battle.Timer);
    }

    public void Dispose() => mField.Dispose();
}
