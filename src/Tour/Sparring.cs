using Logic;
using OrvServer;

namespace OrvTour;

/// <summary>Short cuts into battles of any kind, and through them.</summary>
static class Sparring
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
        (RivalArmy Army, OtherUserInfo Card) met = (null!, null!);
        game.Change(player =>
        {
            var rival = new Rivals(game.Server.Game.Roster, player)[number];
            met = (rival.Army(heroes), rival.BareCard());
        });
        spoil?.Invoke(met.Army);
        return LoadBattleInfo.Duel(ServerFormations.Parse2BattleFormation(type, met.Army.Formation, met.Army.Heroes), met.Card,
            kind);
    }

    /// <summary>Goes from a main page to that of a mode, by its tile of the challenges.</summary>
    public static void OpenChallenge(this Playthrough game, string type)
    {
        game.Press("buttonList5");
        // The last tile lies below the edge of the screen.
        if (type == ChallengeEntry.NFTARENA)
        {
            game.Drag("scrollRect", 0, 600, hold: .2f);
            game.Play(seconds: 1);
        }
        game.Press<ChallengeItem>(tile => tile.mChallengeType == type && tile.mState == ChallengeItem.State.Loaded);
    }

    /// <summary>Loads a battle and waits until both armies stand.</summary>
    public static MainBattleUI Enter(this Playthrough game, LoadBattleInfo battle)
    {
        ApplicationFacade.Instance.SendNotification(Commands.LOAD_BATTLE, battle);
        return game.UntilArmies();
    }

    public static MainBattleUI UntilArmies(this Playthrough game)
    {
        var screen = game.Until<MainBattleUI>();
        game.Until(() => screen.SoldierLoadCompleted);
        return screen;
    }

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
        game.Press("btnQuit");
        game.Press("leftBtn");
    }

    /// <summary>Begins the fight and ends it.</summary>
    public static void Decide(this Playthrough game, bool won)
    {
        game.BeginFight();
        game.EndFight(won);
    }
}
