/*
 * Turns the command line into properties that the start of the program chooses by. Read takes
 * words from a queue, and each option takes its own values from the front, so values must directly
 * follow their option. Anything unknown, missing or out of range ends in a StartException that
 * lists the usage. Options may be combined freely here; which of them wins is decided where the
 * settings are used.
 */
using System.Numerics;
using OrvGame;
using OrvTour;

namespace OrvDesktop;

/// <summary>What the command line asks for.</summary>
sealed class Settings
{
    /// <summary>
    /// Shown with every misread argument, so a new case in Read needs its words here too.
    /// </summary>
    const string Usage = "[--data DIR] [--size WIDTH HEIGHT] [--offscreen] [--developer] [--script FILE] "
        + "[--gallery DIR [NAME]] [--bench [NAME]] [--frames [NAME]] [--in-step [NAME]] [--memory ROUNDS] [--language CODE] "
        + "[--channel website] [--careless SEED START SITTINGS] [--careful SEED [DAYS [STAGE]]] "
        + "[--never-merges] [--never-places]";

    /// <summary>
    /// Filled by the --never words. Read hands this very set to CarefulRun, not a copy, so words
    /// after --careful still add to the same set.
    /// </summary>
    readonly HashSet<Care> mNeglected = [];

    /// <summary>
    /// Without DoNotVerify a folder that does not exist yet would come back as an empty string,
    /// leaving a path relative to the working directory.
    /// </summary>
    public string DataFolder { get; private set; } = Path.Combine(Environment.GetFolderPath(
        Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Dunmarch");

    /// <summary>
    /// Tells a chosen folder from the usual one: a careful run gets the folder only if it was asked
    /// for, and null otherwise.
    /// </summary>
    public bool DataIsGiven { get; private set; }

    public Vector2 WindowSize { get; private set; } = new(640, 1152);

    /// <summary>The size was asked for, so the window neither fits itself to the screen nor remembers its place.</summary>
    public bool SizeIsGiven { get; private set; }

    /// <summary>A person plays in a window; nobody would close a message box for a script or a tool.</summary>
    public bool Attended => !Offscreen && Script == null && Gallery == null;

    /// <summary>
    /// Also set by the options for benchmarks, memory, steps and robots, which therefore never
    /// count as attended.
    /// </summary>
    public bool Offscreen { get; private set; }

    /// <summary>Switches the debug console on, and lets the server obey it.</summary>
    public bool Developer { get; private set; }

    public string Channel { get; private set; } = GameVersion.CHANNEL;

    public string? Script { get; private set; }

    public string? Gallery { get; private set; }

    /// <summary>What the gallery draws or the benchmark measures; null for everything.</summary>
    public string? TourName { get; private set; }

    /// <summary>The language of the tour.</summary>
    public Language Language { get; private set; } = Language.EN;

    public bool Benchmark { get; private set; }

    /// <summary>The longest frames of the tour are asked for.</summary>
    public bool Frames { get; private set; }

    /// <summary>At each stop of the tour something comes between, and the open screen must keep in step.</summary>
    public bool InStep { get; private set; }

    /// <summary>After so many rounds through the screens the memory is measured.</summary>
    public int? MemoryRounds { get; private set; }

    public CarelessRun? Careless { get; private set; }

    public CarefulRun? Careful { get; private set; }

    public static Settings Read(string[] args)
    {
        var read = new Settings();
        var rest = new Queue<string>(args);
        // An option given twice overwrites its earlier value.
        while (rest.TryDequeue(out var word))
            switch (word)
            {
                case "--data":
                    // Made absolute at once, so a later change of the working directory does not
                    // move it.
                    read.DataFolder = Path.GetFullPath(Next());
                    read.DataIsGiven = true;
                    break;
                case "--size":
                    // Arguments are evaluated from left to right, so the first number is the width
                    // and the second the height.
                    read.WindowSize = new(Number(least: 1), Number(least: 1));
                    read.SizeIsGiven = true;
                    break;
                case "--offscreen":
                    read.Offscreen = true;
                    break;
                case "--developer":
                    read.Developer = true;
                    break;
                case "--channel":
                    // Only the website channel can be asked for by name; the default comes from
                    // leaving the option out.
                    read.Channel = Next() == GameVersion.CHANNEL_WEBSITE ? GameVersion.CHANNEL_WEBSITE : throw Misread();
                    break;
                case "--script":
                    read.Script = Next();
                    break;
                case "--gallery":
                    read.Gallery = Next();
                    read.TourName = NextName();
                    break;
                case "--language":
                    read.Language = Enum.TryParse<Language>(Next(), ignoreCase: true, out var language)
                        ? language : throw Misread();
                    break;
                case "--bench":
                    read.Benchmark = read.Offscreen = true;
                    read.TourName = NextName();
                    break;
                case "--frames":
                    read.Frames = read.Offscreen = true;
                    read.TourName = NextName();
                    break;
                case "--in-step":
                    read.InStep = read.Offscreen = true;
                    read.TourName = NextName();
                    break;
                case "--memory":
                    read.MemoryRounds = Number(least: 0);
                    read.Offscreen = true;
                    break;
                case "--careless":
                    // All three values are required, in this order: a seed from 0, a start taken
                    // as text, and at least 1 sitting.
                    read.Careless = new(Number(least: 0), Next(), Number(least: 1));
                    read.Offscreen = true;
                    break;
                case "--careful":
                    // "--careful 5 12" gives seed 5, 12 days and int.MaxValue as the stage. A
                    // stage can only follow days, since the first optional number is always taken
                    // as the days.
                    read.Careful = new(Number(least: 0), NumberOr(CarefulRobot.UsualDays), NumberOr(int.MaxValue),
                        read.mNeglected);
                    read.Offscreen = true;
                    break;
                case "--never-merges":
                    read.mNeglected.Add(Care.MergeTroops);
                    break;
                case "--never-places":
                    read.mNeglected.UnionWith([Care.PlaceTroops, Care.SendHero, Care.ChangeHero, Care.TrainHero]);
                    break;
                default:
                    throw Misread();
            }
        return read;

        // Text, a number too large for an int, and one below the least are all misread alike.
        int Number(int least) => int.TryParse(Next(), out var number) && number >= least ? number : throw Misread();
        // Looks without taking: at the end or before a word with a dash the usual number holds,
        // and that word stays for the loop. Any other word must be a number from 1 up, so 0 or a
        // name is an error and not skipped.
        int NumberOr(int usual) => rest.TryPeek(out var next) && !next.StartsWith('-') ? Number(least: 1) : usual;
        // Returns the exception instead of throwing it, so that callers can write throw inside an
        // expression.
        StartException Misread() => new($"These arguments were not understood. There are: {Usage}");
        // In "--bench --developer" the second word stays in the queue as an option, and the name
        // is null, which means everything.
        string? NextName() => rest.TryPeek(out var name) && !name.StartsWith('-') ? rest.Dequeue() : null;
        // For values that must be there. Unlike NextName it does not look for a dash, so a value
        // may begin with one; a missing or empty word is misread.
        string Next() => rest.TryDequeue(out var next) && next != "" ? next : throw Misread();
    }
}
