namespace OrvGame;

/// <summary>The camp screen over the sandbox's cards, which are neither merged all at once nor forged.</summary>
public sealed class SandboxCampUIMediator : CampUIMediator
{
    protected override CampManager GetCamp() => SandboxCampManager.Instance;

    protected override void Refresh()
    {
        base.Refresh();
        View.smeltNode.Active = View.mergeNode.Active = false;
    }
}
