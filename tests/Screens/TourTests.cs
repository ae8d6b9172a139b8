namespace OrvTests;

/// <summary>Takes every walk of the tour without a window.</summary>
[Collection("host")]
public sealed class TourTests
{
    public static TheoryData<string> Walks() => [.. Walk.All.Select(walk => walk.Name)];

    [Theory, MemberData(nameof(Walks))]
    public void A_walk_reaches_its_stops_without_a_fault(string name) =>
        Walk.Named(name).Single().Take(new(PackedContent.Folder));
}
