using System.Collections.Concurrent;
using OrvTable;

namespace OrvServer;

/// <summary>What the rivals of all players are made of: names, and the armies that careful players have at each stage.</summary>
sealed class Roster
{
    public const string Place = "rivals.txt";

    readonly ILookup<string, string> mSections;
    readonly ILookup<int, ReferenceArmy> mArmies;

    public Roster(ILookup<string, string> sections, List<ReferenceArmy> armies)
    {
        mSections = sections;
        mArmies = armies.ToLookup(army => army.Stage);
        Names = [.. from given in Section("given names") from byname in Section("bynames") select $"{given} {byname}"];
    }

    public IReadOnlyList<string> Names { get; }

    public static ILookup<string, string> ReadSections(Stream file)
    {
        using var reader = new StreamReader(file);
        var section = "";
        var lines = new List<(string Section, string Text)>();
        while (reader.ReadLine() is { } line)
        {
            if (line is ['[', .. var name, ']']) section = name;
            else if (line is not ("" or ['#', ..])) lines.Add((section, line));
        }
        var sections = lines.ToLookup(line => line.Section, line => line.Text);
        return sections["given names"].Count() * sections["bynames"].Count() == Rivals.Count ? sections
            : throw new InvalidDataException($"The names do not make {Rivals.Count} rivals");
    }

    /// <summary>The lines that stand under "[name]" in the file.</summary>
    public IEnumerable<string> Section(string name) => mSections[name];

    /// <summary>Kept because a list of guilds adds up the powers of all characters.</summary>
    public ConcurrentDictionary<(int Stage, int Rival), int> KnownPowers { get; } = new();

    public ReferenceArmy ArmyOf(int stage, int rival) => mArmies[stage].ElementAt(rival % mArmies[stage].Count());
}
