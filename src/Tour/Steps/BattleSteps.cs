using System.Numerics;
using Logic;
using OrvEngine;
using OrvServer;

namespace OrvTour;

/// <summary>Short cuts into battles of any kind, and through them.</summary>
static class BattleSteps
{
    /// <summary>A duel against one of the player's rivals; number 1 is the strongest.</summary>
    /// <param name="extend">Adds what the kind's feature would.</param>
    /// <param name="spoil">Changes the army on its way to the client.</param>
    public static LoadBattleInfo Duel(this Playthrough game, BattleType type, int number, Func<BattleKind, BattleKind> extend,
        Action<RivalArmy>? spoil = null)
    {
        // No contest has offered this rival, so none is asked for the fight.
        var kind = extend(BattleKind.Of(type) with { Challenge = start => start() });
        var heroes = CampManager.Instance.GetFormation((int)kind.Formation).Kind.HeroMaxCount;
        var met = game.Read(player =>
        {
            var rival = new Rivals(game.Server.Game.Roster, player)[number];
            return (Army: rival.Army(heroes), Card: rival.BareCard());
        });
        spoil?.Invoke(met.Army);
        return LoadBattleInfo.Duel(ServerFormations.Parse2BattleFormation(type, met.Army.Formation, met.Army.Heroes), met.Card,
            kind);
    }

    /// <summary>Loads a battle and waits until both armies stand.</summary>
    public static MainBattleUI Enter(this Playthrough game, LoadBattleInfo battle)
    {
        ApplicationFacade.Instance.SendNotification(Commands.LOAD_BATTLE, battle);
        return game.UntilArmies();
    }

    /// <summary>Where a finger meets the troop of a cell: at the height of its waist.</summary>
    public static Vector2 Pixel(this FormationCell cell) =>
        Camera.Main!.WorldToScreen(cell.Position + Vector3.UnitY * .4f)!.Value;

    /// <summary>Taps the platform of a hero, whether or not one stands there.</summary>
    public static void TapPlatform(this Playthrough game, HeroSlot slot) =>
        game.Tap(Battle.GetHeroFormationCell(slot).Position + Vector3.UnitY);

    public static void BeginFight(this Playthrough game)
    {
        game.Press("fightBtn");
        game.Until(() => Battle.Instance.Timer > 1);
    }

    /// <summary>Has one side of the running fight fall at once.</summary>
    public static void EndFight(this Playthrough game, bool won)
    {
        var world = Battle.Instance.World;
        foreach (var member in (won ? world.RedSides : world.BlueSides).ToArray()) member.Blew();
    }

    /// <summary>Leaves a running duel by the pause, and agrees that it is lost.</summary>
    public static void QuitDuel(this Playthrough game)
    {
        game.Press("pauseBtn");
        game.PressWords(I18N.T("ui_battle_quit"));
        game.PressWords(I18N.T("ui_conmmon_btn_confirm"));
    }

    /// <summary>Begins the fight and ends it.</summary>
    public static void Decide(this Playthrough game, bool won)
    {
        game.BeginFight();
        game.EndFight(won);
    }
}
