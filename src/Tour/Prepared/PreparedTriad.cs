using Logic;
using OrvServer;

namespace OrvTour;

/// <summary>A player who may enter the Triad Ring.</summary>
static class PreparedTriad
{
    const int Khargan = 211130101;

    /// <summary>A hero in the wallet and two in the bag; the troops of the road defend and attack.</summary>
    public static void JoinTriad(this Player player)
    {
        player.FillWallet(heroes: 1, level: 24);
        player.Bag.Add([(Tobin, 1), (Khargan, 1)], now: 0);
        var road = player.Formations[(int)FormationType.Pve];
        player.Formations[(int)FormationType.NftDefense] = road.Clone();
        (player.Formations[(int)FormationType.NftAttack] = road.Clone()).Heros.Clear();
    }
}
