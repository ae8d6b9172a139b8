using System.Numerics;
using Logic;
using OrvServer;

namespace OrvTour;

/// <summary>A player who may enter the Triad Ring, and the ways through its screens.</summary>
static class PreparedTriad
{
    const int Grusk = 211020101, Khargan = 211130101;

    /// <summary>A hero in the wallet and two in the bag; the troops of the road defend and attack.</summary>
    public static void JoinTriad(this Player player)
    {
        player.FillWallet(heroes: 1, level: 24);
        player.Bag.Add([(Grusk, 1), (Khargan, 1)], now: 0);
        var road = player.Formations[(int)FormationType.Pve];
        player.Formations[(int)FormationType.NftDefense] = road.Clone();
        (player.Formations[(int)FormationType.NftAttack] = road.Clone()).Heros.Clear();
    }

    /// <summary>From the page to the field, against the best placed of the rivals on offer.</summary>
    public static void MeetTriadRival(this Playthrough game)
    {
        if (!game.Shows<ArenaNFTChallengePanel>()) game.Press("btnChallenge");
        game.Until<ArenaNFTChallengePanel>();
        game.Press("btnChallenge");
        game.UntilArmies();
    }

    /// <summary>Taps a platform, and gives so many of them the first hero who is offered for it.</summary>
    public static void PickHeroes(this Playthrough game, int platforms)
    {
        game.Play(seconds: 2);
        game.Tap(Battle.GetHeroFormationCell(HeroSlot.Left).Position + Vector3.UnitY);
        game.Until<ArenaNFTHeroCardUI>();
        for (var slot = 0; slot < platforms; slot++)
        {
            game.Press("heroChooseBtn", skip: slot);
            game.Press<BoxCardItem>();
        }
    }
}
