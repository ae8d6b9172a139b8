using Logic;

namespace OrvGame;

/// <summary>Knows what the altar takes, and books what it gives back in the bag and the formations.</summary>
public sealed class SmeltDataManager : Singleton<SmeltDataManager>
{
    SmeltDataManager() { }

    /// <summary>The last reply; the first thing that it adds is the new soldier.</summary>
    public S2C_CompoundSoldier? Reply { get; private set; }

    /// <summary>What the player may give for a colour index, the lowest ranks first.</summary>
    public static List<Item> GetMergeSoilders(int color) =>
        [.. PlayerProxy.Instance.GetSoilderByColor(color + 1).OrderBy(card => (card.SoldierLevel(), card.SoldierId()))];

    public void SmeltReponse(S2C_CompoundSoldier reply)
    {
        Reply = reply;
        var camp = CampManager.Instance;
        PlayerProxy.Instance.ConsumeBags(reply.ConsumeItems);
        camp.FixAllFormations(saveImd: false);
        camp.RemoveBigCellsByItems(reply.ConsumeItems);
        PlayerProxy.Instance.Gain(reply.AddItems);
        camp.RefreshCardLibraryWithFormation();
        camp.SaveFormationList();
        Notify(ApplicationFacade.SMELT_UI_ANIMATION_FLUSH);
    }
}
