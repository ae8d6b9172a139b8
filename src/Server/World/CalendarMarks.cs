namespace OrvServer;

/// <summary>
/// Marks <c>void Method(Player player)</c>, which runs once when a period in which the player played is over. <c>Now</c> is
/// that period's last moment, however long ago.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public class ClosesAttribute(Period period) : Attribute
{
    public Period Period => period;
}

/// <summary>Marks <c>void Method(Player player)</c>, which runs when the player first plays in a period.</summary>
[AttributeUsage(AttributeTargets.Method)]
public class OpensAttribute(Period period) : Attribute
{
    public Period Period => period;
}

/// <summary>
/// Marks <c>IEnumerable&lt;TimedEvent&gt; Method(Player player)</c>, which lists what is still to happen. It is asked every
/// second, changes nothing, and takes its times from the player's record, never from <c>Now</c>.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public class TimedAttribute : Attribute;

/// <summary>Something that happens by itself, with its time as <c>Now</c>. Afterwards it must not be listed again.</summary>
public record TimedEvent(long At, Action Happen);
