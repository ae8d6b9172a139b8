using System.Reflection;

namespace OrvTour;

/// <summary>One public method of a tour. `MailTour.Read` is the walk "Mail.Read", and its stops are "Mail.Read.NAME".</summary>
sealed class Walk(MethodInfo method)
{
    public static IReadOnlyList<Walk> All { get; } =
    [
        .. from type in typeof(Tour).Assembly.GetTypes()
           where type.IsSubclassOf(typeof(Tour)) && !type.IsAbstract
           orderby type.Name
           from method in type.GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
           select new Walk(method),
    ];

    public string Name { get; } = $"{method.DeclaringType!.Name[..^nameof(Tour).Length]}.{method.Name}";

    /// <summary>The walks of a tour, one walk, or the walk that a stop lies on; all without a name.</summary>
    public static IEnumerable<Walk> Named(string? name) =>
        All.Where(walk => name == null || IsWithin(walk.Name, name) || IsWithin(name, walk.Name));

    /// <summary>Whether "Mail.Read.letter" belongs to "Mail", to "Mail.Read", or is that very stop.</summary>
    public static bool IsWithin(string name, string? whole) =>
        whole == null || $"{name}.".StartsWith($"{whole}.", StringComparison.OrdinalIgnoreCase);

    /// <summary>Plays it in a game of its own and tells each stop by its full name; throws what went wrong.</summary>
    public void Take(Venue venue, Action<Stop>? atStop = null) => Take(venue, (_, stop) => atStop?.Invoke(stop));

    /// <summary>Plays it and answers with the full names of its stops.</summary>
    public List<string> Stops(Venue venue)
    {
        var stops = new List<string>();
        Take(venue, stop => stops.Add(stop.Name));
        return stops;
    }

    /// <summary>Plays it as far as the stop of this full name, and leaves its game to somebody else there.</summary>
    public void HandOver(Venue venue, string stopName, Action<Playthrough> takeOver)
    {
        try
        {
            Take(venue, (tour, stop) =>
            {
                if (stop.Name != stopName) return;
                takeOver(tour);
                throw new HandedOver();
            });
            throw new PlaythroughException($"There is no stop {stopName}.");
        }
        catch (HandedOver)
        {
            // The rest of the walk is not taken.
        }
    }

    void Take(Venue venue, Action<Tour, Stop> atStop)
    {
        using var tour = (Tour)Activator.CreateInstance(method.DeclaringType!)!;
        var seen = new HashSet<string>();
        tour.Venue = venue;
        tour.Stopped += stop =>
        {
            if (!seen.Add(stop.Name)) throw new PlaythroughException($"Two stops are named {stop.Name}.");
            atStop(tour, stop with { Name = $"{Name}.{stop.Name}" });
        };
        method.Invoke(tour, BindingFlags.DoNotWrapExceptions, null, null, null);
    }

    sealed class HandedOver : Exception;
}
