using System.Reflection;
using System.Text.RegularExpressions;

namespace OrvTests;

/// <summary>Takes every walk of the tour without a window, and sees that no form is left out.</summary>
[Collection("host")]
public sealed partial class TourTests
{
    // TOUR=Mail leaves out the other tours. Each walk is taken in English and in one other language, which follows from
    // its name; TOUR_LANGUAGE=ES takes them all in that one.
    public static TheoryData<string, Language> Walks() =>
    [
        .. from walk in Walk.Named(Environment.GetEnvironmentVariable("TOUR"))
           from language in LanguagesOf(walk)
           select (walk.Name, language),
    ];

    static Language[] LanguagesOf(Walk walk)
    {
        if (Environment.GetEnvironmentVariable("TOUR_LANGUAGE") is { } code) return [Enum.Parse<Language>(code)];
        Language[] others = [.. Enum.GetValues<Language>().Except([Language.None, Language.EN])];
        return [Language.EN, others[walk.Name.Sum(letter => letter) % others.Length]];
    }

    // Where the machine has no font for the language, the game speaks English.
    [Theory, MemberData(nameof(Walks))]
    public void A_walk_reaches_its_stops_without_a_fault(string name, Language language) =>
        Walk.Named(name).Single().Take(new(PackedContent.Folder) { Language = language });

    // That the stops are really reached is shown by their walks.
    [Fact]
    public void Every_form_has_a_stop()
    {
        var seen = Sources.Lines("src/Tour/Stops", "*.cs").SelectMany(at => StopPattern().Matches(at.Line))
            .Select(stop => stop.Groups[1].Value);
        var unseen = ClassesOf<UIBase>().Select(form => form.Name).Except(seen).ToList();
        Assert.True(unseen.Count == 0, $"No tour in src/Tour/Stops has a See<..> for {string.Join(", ", unseen)}.");
    }

    [Fact]
    public void Every_mediator_is_named_after_a_form_that_it_can_drive()
    {
        var forms = ClassesOf<UIBase>().ToDictionary(form => form.Name + "Mediator");
        // A variant of another mediator drives that one's form.
        var lost = ClassesOf<UIBaseMediator>().Where(mediator => mediator.BaseType!.IsAbstract)
            .Where(mediator => !forms.TryGetValue(mediator.Name, out var form) || !form.IsAssignableTo(ViewOf(mediator)))
            .Select(mediator => mediator.Name).ToList();
        Assert.True(lost.Count == 0, $"No form is named like {string.Join(", ", lost)}.");

        static Type ViewOf(Type mediator) =>
            mediator.GetProperty("View", BindingFlags.Instance | BindingFlags.NonPublic)?.PropertyType ?? typeof(UIBase);
    }

    static IEnumerable<Type> ClassesOf<T>() =>
        typeof(T).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(T)) && !type.IsAbstract);

    [GeneratedRegex(@"^[^/]*\bSee<(\w+)>")]
    private static partial Regex StopPattern();
}
