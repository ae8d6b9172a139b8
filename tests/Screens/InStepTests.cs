namespace OrvTests;

/// <summary>
/// Lets things come between at every stop of the tour: a second opening, a lost connection or answer, a new day, a new week.
/// </summary>
[Collection("host")]
public sealed class InStepTests
{
    public static TheoryData<string> Walks() =>
        [.. Walk.Named(Environment.GetEnvironmentVariable("TOUR")).Select(walk => walk.Name)];

    // Each finding begins with its stop; `./run --in-step STOP` repeats it.
    [Theory, MemberData(nameof(Walks))]
    public void An_open_screen_shows_the_same_as_one_opened_anew(string name)
    {
        var (walk, venue) = (Walk.Named(name).Single(), new Venue(PackedContent.Folder));
        var findings = walk.Stops(venue).SelectMany(stop => InStepCheck.Run(walk, venue, stop)).ToList();
        Assert.True(findings.Count == 0, string.Join(Environment.NewLine, findings));
    }
}
