namespace OrvGame;

/// <summary>Marks a static method that gives the <see cref="OfferPage"/> for a name of the table "sales_tab".</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class OfferPageAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}

/// <summary>A page of the special offers: a sub form of 1200 x 1560. Its name is also its row of the table "unlock".</summary>
public sealed record OfferPage(Type Form, string TitleKey, RedDotEnum RedDot)
{
    /// <summary>What the form is opened with.</summary>
    public object? Data { get; init; }

    /// <summary>What the page needs besides its stage, such as a running event.</summary>
    public Func<bool> IsOpen { get; init; } = () => true;

    /// <summary>It is reason enough for the button on the home page, and may be the first page.</summary>
    public bool Leads { get; init; }

    /// <summary>If it closes while it shows, the player is told and leaves the offers.</summary>
    public bool EndsWithNotice { get; init; }

    public Func<bool> HasData { get; init; } = () => true;

    /// <summary>Asks for the page's data; calls its first argument on a reply, its second on a failure.</summary>
    public Action<Action, Action>? Fetch { get; init; }

    public void WithData(Action then, Action? failed = null)
    {
        if (HasData()) then();
        else Fetch?.Invoke(then, () => failed?.Invoke());
    }
}
