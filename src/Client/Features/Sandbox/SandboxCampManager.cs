using Logic;

namespace OrvGame;

/// <summary>The keys of the sandbox's formations. The player's saved line-ups have some of the same.</summary>
public enum SandboxFormationType { Sandbox1 = 100, Sandbox2, Sandbox3, Sandbox4 }

/// <summary>Nine cells, open to everybody from the start.</summary>
public sealed record SandboxFormation(SandboxFormationType Key) : FormationKind((FormationType)Key, Area: FormationArea.Smallest);

/// <summary>A camp with four small formations and cards that it is handed. It never saves, and leaves the bag alone.</summary>
[RegisteredProxy(16)]
public sealed class SandboxCampManager : CampManager
{
    List<Item> soldierItems = [];

    public SandboxCampManager() => CurFormationType = (int)SandboxFormationType.Sandbox1;

    public static new SandboxCampManager Instance => Registered<SandboxCampManager>();

    protected override bool IsSaved => false;

    public void SetData(IEnumerable<Item> items) => soldierItems = [.. items];

    public override List<Item> GetSoldierList() => soldierItems;

    public override long GetItemCountByTemplateId(int templateId) =>
        soldierItems.Where(item => item.TempID == templateId).Sum(item => item.Count);

    public override int GetItemIdByRankId(int rankDataId) => CampManager.Instance.GetItemIdByRankId(rankDataId);

    public override void ConsumeBags(IList<Item> items) { }

    public override void MergeBags(IList<Item> items, bool setCurrencyAnimationData, bool tryAddSoldiersToFormation) { }

    protected override FormationStore InitFormationListBaseData() =>
        new(Enum.GetValues<SandboxFormationType>().Select(key => new SandboxFormation(key)));

    protected override void SetHeroFormationCellsVisible(bool visible) { }
}
