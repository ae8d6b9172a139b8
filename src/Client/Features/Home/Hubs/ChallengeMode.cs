namespace OrvGame;

/// <summary>How the player stands in a mode, for its tile.</summary>
/// <param name="Number">Rank, floor or chances, as the tile's text takes it; none hides that line.</param>
/// <param name="EndAt">The season's end on the server's clock; a past one says that it is over, none hides the line.</param>
/// <param name="Icon">Stands before the number.</param>
public sealed record ChallengeStanding(object? Number, long? EndAt = null, string? Icon = null);

/// <summary>What a feature does behind its tile of the challenges; marked with <see cref="ChallengeTileAttribute"/>.</summary>
public abstract class ChallengeMode
{
    /// <summary>The tile has to wait for <see cref="Request"/>.</summary>
    public abstract bool NeedsRequest { get; }

    public abstract ChallengeStanding Standing { get; }

    /// <summary>Rivals move the standing, so the tile asks at each visit; meanwhile it shows what was known.</summary>
    public virtual bool IsMovedByRivals => false;

    /// <summary>The tutorial may lead the player here.</summary>
    public virtual bool IsReadyForGuide => true;

    /// <summary>Its tile leaves its place and stands right after the arena's.</summary>
    public virtual bool FollowsArena => false;

    /// <summary>Asks the server in the background, and calls back when the reply is stored.</summary>
    public abstract void Request(Action stored);

    /// <summary>Opens the mode's screen. False keeps the player on the page; the mode has said why.</summary>
    public abstract bool Enter();

    /// <summary>For a tile with a reward button.</summary>
    public virtual void ShowRewards() { }

    /// <summary>The player has come by the tab: what changes without them is to be asked for again.</summary>
    public virtual void Outdate() { }

    /// <summary>Once a second, from the first visit of the page on.</summary>
    public virtual void Tick() { }
}
