using OrvTour;

namespace OrvDesktop;

/// <summary>Finds the walks that the command line names.</summary>
static class Walks
{
    /// <summary>As <see cref="Walk.Named"/>, but a name that fits none ends the program.</summary>
    public static List<Walk> Named(string? name) => Walk.Named(name).ToList() is [_, ..] walks ? walks : throw Unknown(name);

    public static StartException Unknown(string? name) =>
        new($"Nothing is named {name}. The walks are: {string.Join(' ', Walk.All.Select(walk => walk.Name))}");
}
