using System.Numerics;
using OrvEngine;

namespace OrvTour;

/// <summary>Where a game without a person is played: on which content and host, in what window and language.</summary>
sealed record Venue(string ContentFolder)
{
    public Func<HostOptions, GameHost> OpenHost { get; init; } = options => new HeadlessHost(options);

    public Vector2 WindowSize { get; init; } = new(640, 1152);

    public Language Language { get; init; } = Language.EN;

    public Action? AfterFrame { get; init; }

    /// <summary>Gets each touch or key before the game has felt it, to make it again later.</summary>
    public Action<Playthrough, Action>? OnTouch { get; init; }

    /// <summary>Chance always begins alike, so that every game can be repeated.</summary>
    public HostOptions OptionsFor(string dataFolder, int seed = 1) =>
        new() { ContentFolder = ContentFolder, DataFolder = dataFolder, WindowSize = WindowSize, Seed = seed };
}
