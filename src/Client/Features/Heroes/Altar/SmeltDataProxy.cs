/*
 * Sends soldiers off to be merged, and opens the altar screen from its building or a jump link.
 * Smelt only sends; the bag and the formations change when SmeltDataManager.SmeltReponse handles
 * the reply. The debug command calls Smelt from a routine, one group at a time.
 */
using System.Collections;
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>Gives soldiers to the altar.</summary>
[RegisteredProxy(10)]
public sealed class SmeltDataProxy : Proxy<SmeltDataProxy>
{
    const int HighestCheapRank = 2, BestOffered = 3;

    public void Smelt(int quality, IEnumerable<Item> list) => Request.Send<S2C_CompoundSoldier>(
        new C2S_CompoundSoldier { Quality = quality, CompoundSoldiers = { list.Select(card => card.Clone()) } },
        "compound_soldier", SmeltDataManager.Instance.SmeltReponse);

    [Building(VenturesBuilding.altar)]
    static void Enter() => UIManager.Instance.ShowUI<SmeltMainUI>();

    [JumpLink("SmeltUI", "altar")]
    static void Jump(string param) => JumpPageCommand.Show(typeof(SmeltMainUI).FullName!);

    [DebugCommand("sb", "Gives all soldiers of low rank to the altar", Chinese = "自动熔炼")]
    public static void SmeltLowSoldiers() => MainThread.StartRoutine(SmeltOneByOne());

    static IEnumerator SmeltOneByOne()
    {
        for (var colour = 1; colour <= BestOffered; colour++)
        {
            // Read anew for each colour, so soldiers made from the colour before can be used if
            // their reply has come in.
            var low = PlayerProxy.Instance.GetSoilderByColor(colour).FindAll(card => card.SoldierLevel() <= HighestCheapRank);
            // An incomplete last group is dropped: in groups of three, seven soldiers give two
            // requests and one stays.
            foreach (var group in low.Chunk(Smelting.Cards).Where(group => group.Length == Smelting.Cards))
            {
                Instance.Smelt(colour + 1, group);
                yield return Wait.Seconds(1);
                if (!NetworkConnectionManager.Instance.UserLogined) yield break;
            }
        }
    }
}
