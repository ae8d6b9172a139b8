using System.Numerics;

namespace OrvDesktop;

/// <summary>What the command line asks for.</summary>
sealed class Settings
{
    const string Usage = "[--data DIR] [--size WIDTH HEIGHT] [--offscreen] [--script FILE] [--gallery DIR [NAME]] [--bench]";

    public string DataFolder { get; private set; } = Path.Combine(Environment.GetFolderPath(
        Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Dunmarch");

    public Vector2 WindowSize { get; private set; } = new(640, 1152);

    public bool Offscreen { get; private set; }

    public string? Script { get; private set; }

    public string? Gallery { get; private set; }

    public string? GalleryName { get; private set; }

    public bool Benchmark { get; private set; }

    public static Settings Read(string[] args)
    {
        var read = new Settings();
        var rest = new Queue<string>(args);
        while (rest.TryDequeue(out var word))
            switch (word)
            {
                case "--data":
                    read.DataFolder = Path.GetFullPath(Next());
                    break;
                case "--size":
                    read.WindowSize = new(Pixels(), Pixels());
                    break;
                case "--offscreen":
                    read.Offscreen = true;
                    break;
                case "--script":
                    read.Script = Next();
                    break;
                case "--gallery":
                    read.Gallery = Next();
                    if (rest.TryPeek(out var name) && !name.StartsWith('-')) read.GalleryName = rest.Dequeue();
                    break;
                case "--bench":
                    read.Benchmark = read.Offscreen = true;
                    break;
                default:
                    throw Misread();
            }
        return read;

        int Pixels() => int.TryParse(Next(), out var pixels) && pixels > 0 ? pixels : throw Misread();
        StartException Misread() => new($"These arguments were not understood. There are: {Usage}");
        string Next() => rest.TryDequeue(out var next) ? next : throw Misread();
    }
}
