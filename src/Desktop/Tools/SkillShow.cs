using OrvEngine;
using OrvGame;
using OrvPacker;

namespace OrvDesktop;

/// <summary>Lets each hero and boss use its skill in a small fight, and stops at the wind-up and at the blow.</summary>
static class SkillShow
{
    public const string Name = "skills";

    const int HeroStage = 9, HeroLevel = 6, Captain = 2110101, FirstWalletHero = 2114101, Militia = 111070103, Militias = 3;
    const double LongestWait = 30;
    const string Place = FightScene.Places + "/map_castle_07";

    // Blows hardly hurt, so that everybody is still there.
    const float Gentle = .02f;

    // Seconds after the cast begins. Those who leap or vanish wait for no clip, and what flies takes a while.
    static readonly (double WindUp, double Blow) sUsual = (.6, 1.1);
    static readonly Dictionary<int, (double WindUp, double Blow)> sMoments = new()
    {
        [2111301] = (.1, .5), [2112301] = (.1, .3), [2112101] = (.6, 1.3), [2113201] = (.6, 1.9), [2113301] = (.6, 1.35),
    };

    static readonly (string Name, int Hunt)[] sBosses = [("Undertow", 1), ("HollowKing", 5), ("Furnacemaw", 8)];

    /// <summary>Each one by its name, with what plays it and calls back at the two moments.</summary>
    public static IEnumerable<(string Name, Action<Action<string>> Play)> Heroes() =>
        TableManager.GetSoldiers().Values.Where(unit => unit.SoldiersType == (int)SoldierType.Hero && unit.Id < FirstWalletHero)
            .Select(hero => (I18N.T(hero.Name).Replace(" ", ""),
                Playing(LevelSeries.Road.IdBase + HeroStage, hero.Id, red: false)));

    public static IEnumerable<(string Name, Action<Action<string>> Play)> Bosses() =>
        sBosses.Select(boss => (boss.Name, Playing(LevelSeries.Hunts.IdBase + boss.Hunt, Captain, red: true)));

    static Action<Action<string>> Playing(int levelId, int heroId, bool red) => stop =>
    {
        var host = GameHost.Current;
        var type = red ? BattleType.DailyBoss : BattleType.PVE;
        Scenes.Open(Name, () => FightScene.Open(Place, levelId, Army(heroId), Gentle, type));
        host.RunUntil(() => IsCasting(red), LongestWait);
        var (windUp, blow) = sMoments.GetValueOrDefault(heroId, sUsual);
        host.RunUntil(() => false, windUp);
        stop("windup");
        host.RunUntil(() => false, blow - windUp);
        stop("blow");
        FightScene.Close();
    };

    static bool IsCasting(bool red) => (red ? Battle.Instance.World.RedSides : Battle.Instance.World.BlueSides).Exists(member =>
    {
        if (member.AbilityManager.GetAbilityImp(AbilityBehavior.HeroSkill) is not ManualAbilityImp skill) return false;
        if (skill.Seal) return member.Animation.IsPlaying("skill_1");
        if (skill is { Toggled: true, IsWaitForTriggered: true }) skill.Lanuch();
        return !skill.CheckDone();
    });

    static BattleFormation Army(int heroId)
    {
        var army = FightScene.Army(Enumerable.Repeat(Militia, Militias), firstPlace: 1);
        army.SetHeroList([new(0, 0, heroId, HeroLevel, HeroSlot.Behind)]);
        return army;
    }
}
