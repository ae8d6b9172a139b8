namespace OrvTour;

/// <summary>One thing that the careful robot sees to. It begins on the home page and may end anywhere.</summary>
abstract class Errand
{
    /// <summary>What it brings and costs stands under this name in the ledger.</summary>
    public virtual string Name => GetType().Name.Replace(nameof(Errand), "");

    /// <summary>Its door is open and something is to be done there. Asked in every sitting, and presses nothing.</summary>
    public abstract bool IsDue { get; }

    /// <summary>It is seen to between two stages as well.</summary>
    public virtual bool IsQuick => false;

    public abstract void Run();
}
