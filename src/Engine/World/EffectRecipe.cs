/*
 * Works out where each particle of an effect is at a given second straight from that second and
 * from noise keyed by its number, so nothing is kept between frames and moments can be asked for
 * in any order. Read builds the recipes from text, passing each line of particles through
 * ReadGroup to Add, which also keeps the totals. At then walks the groups and lets Find place,
 * size and colour each particle or reject it. Once read, a recipe no longer changes.
 */
using System.Numerics;
using static OrvEngine.RecipeLine;

namespace OrvEngine;

/// <summary>A short play of light, sparks and dust.</summary>
public sealed class EffectRecipe(string name, float length, bool loop)
{
    const float FadeSeconds = .4f, Degree = MathF.PI / 180;

    // A spike is up after so many seconds, and leans this far out of its circle.
    const float Rising = .12f, Lean = .3f;

    readonly List<ParticleGroup> mGroups = [];

    public string Name { get; } = name;

    /// <summary>Seconds.</summary>
    public float Length { get; } = length;

    public bool Loop { get; } = loop;

    /// <summary>A thing that flies with it: an arrow, a pot.</summary>
    public FigureModel? Model { get; private set; }

    public float ModelScale { get; private set; }

    /// <summary>
    /// The sum of all group counts: a span this long holds whatever At writes, a shorter one may
    /// make it throw.
    /// </summary>
    public int MostParticles { get; private set; }

    /// <summary>After so many seconds nothing is left of one that has been stopped.</summary>
    public float LongestLife { get; private set; }

    /// <summary>Writes the particles that are alive so many seconds after the start; answers how many.</summary>
    /// <param name="stopped">From this second on no new ones are born.</param>
    public int At(float seconds, Span<Particle> into, float stopped = float.PositiveInfinity)
    {
        var count = 0;
        // Seeds lie 64 apart and Find adds at most 10, so no two groups share a roll. Length is
        // not checked here; that is up to the caller.
        for (var g = 0; g < mGroups.Count; g++)
            for (var i = 0; i < mGroups[g].Count; i++)
                if (Find(mGroups[g], i, g * 64, seconds, seconds - stopped, out var particle)) into[count++] = particle;
        return count;
    }

    void Add(ParticleGroup group)
    {
        mGroups.Add(group);
        MostParticles += group.Count;
        // Delays don't count: a particle born just before the stop has one life left at most, and
        // one without a life only has to fade.
        LongestLife = MathF.Max(LongestLife, group.Life > 0 ? group.Life : FadeSeconds);
    }

    bool Find(ParticleGroup group, int number, int seed, float seconds, float sinceStop, out Particle particle)
    {
        float Roll(int of) => Noise.At(number, seed + of);
        particle = default;
        var age = seconds - group.After - number * group.Apart;
        // Spreads the births over one life, so a loop starts already filled: number 1 of 4 with a
        // life of 2 and a roll of .5 is .75 ahead. The remainder keeps its sign, so a particle not
        // yet due stays negative and is dropped below.
        if (Loop && group.Life > 0) age = (age + group.Life * (number + Roll(1)) / group.Count) % group.Life;
        if (age < 0 || (group.Life > 0 && age >= group.Life)) return false;
        // What lives as long as the effect fades with it.
        var left = sinceStop <= 0 ? 1 : group.Life > 0 ? (age < sinceStop ? 0 : 1) : 1 - sinceStop / FadeSeconds;
        // Stopped 1 second ago, a particle aged .6 would have been born after the stop and is
        // dropped; one aged 1.2 lives on. Without a life, .1 after the stop leaves .75.
        if (left <= 0) return false;
        // Without a life this stays 0, so size and circle keep their first values.
        var share = group.Life > 0 ? age / group.Life : 0;

        // The root keeps directions from crowding around the upright axis; a spread of 0 sends all
        // straight up.
        var (turn, tip) = ((number + Roll(2)) / group.Count * MathF.Tau, MathF.Sqrt(Roll(3)) * group.Spread * Degree);
        var way = new Vector3(MathF.Sin(tip) * MathF.Cos(turn), MathF.Cos(tip), MathF.Sin(tip) * MathF.Sin(turn));
        var speed = float.Lerp(group.Speed.X, group.Speed.Y, Roll(4));
        var place = group.At + group.Within * (new Vector3(Roll(5), Roll(6), Roll(7)) - new Vector3(.5f));
        // Most of the way in the first third, then gravity takes over.
        place += way * speed * (1 - MathF.Exp(-3 * age)) / 3;
        place.Y -= group.Fall * age * age / 2;
        // Relies on the order of the enum: Ring and all shapes after it count as cut.
        var isCut = group.Shape >= ParticleShape.Ring;
        var fast = 1 - (1 - share) * (1 - share) * (1 - share);
        if (group.Circle != default)
        {
            // Centred on +z: three particles on an arc of 90 degrees stand at -30, 0 and 30. The
            // whirl goes by the effect's time, not the particle's age, so the circle turns as one.
            var (sin, cos) = MathF.SinCos(group.Arc * ((number + .5f) / group.Count - .5f) + group.Whirl * seconds);
            place += new Vector3(sin, 0, cos) * float.Lerp(group.Circle.X, group.Circle.Y, fast);
            if (isCut) way += new Vector3(sin, 0, cos) * Lean;
        }
        var size = float.Lerp(group.Size.X, group.Size.Y, isCut ? fast : share);
        var length = group.Length;
        if (group.Shape == ParticleShape.Spike)
            length *= (.7f + .6f * Roll(10)) * MathF.Min(1, age / Rising);
        var spin = group.Turn is { } turned ? turned.X + number * turned.Y + group.Whirl * age
            : Roll(8) * 9 + age * (Roll(9) - .5f) * 16;
        // Cut shapes stay strong for longer: halfway through life they have lost a sixteenth,
        // others a quarter.
        var gone = isCut ? share * share * share * share : share * share;
        var colour = group.Colours[number % group.Colours.Length];
        particle = new(group.Shape, place, way, size, length, spin, colour.Fade(group.Power * left * (1 - gone)), group.Arc);
        return true;
    }

    /// <summary>Reads effects: a line "effect NAME SECONDS [loop]", then a line for each group of particles.</summary>
    internal static Dictionary<string, EffectRecipe> Read(IEnumerable<RecipeLine> lines)
    {
        var found = new Dictionary<string, EffectRecipe>();
        EffectRecipe? current = null;
        foreach (var line in lines)
            line.Read(words =>
            {
                if (words[0] == "effect")
                    AddOnce(found, words[1], current = new(words[1], ToNumber(words[2]), words.Contains("loop")));
                else if (current == null) throw new FormatException("a line outside any effect");
                else if (words[0] == "model")
                {
                    // The figures must be loaded before the effects, or the name is not found.
                    current.Model = Figures.Find(words[1]) ?? throw new FormatException($"there is no model {words[1]}");
                    current.ModelScale = ToNumber(words[2]);
                }
                else current.Add(ReadGroup(words));
            });
        return found;
    }

    static ParticleGroup ReadGroup(string[] words)
    {
        var group = new ParticleGroup
        {
            Shape = Enum.Parse<ParticleShape>(words[0], ignoreCase: true), Count = (int)ToNumber(words[1]),
            Colours = [.. words[2].Split(',').Select(Colour.Parse)],
        };
        foreach (var word in words.Skip(3))
        {
            if (word.Split('=') is not [var name, var value]) throw new FormatException($"{word} is no pair");
            var numbers = value.Split(',').Select(ToNumber).ToArray();
            // A single number serves as both ends of a range, so "size=2" stays 2 throughout.
            // Spread stays in degrees until Find converts it; the other angles become radians
            // here. A repeated name overwrites the earlier one.
            group = name switch
            {
                "size" => group with { Size = new(numbers[0], numbers[^1]) },
                "length" => group with { Length = numbers[0] },
                "life" => group with { Life = numbers[0] },
                "after" => group with { After = numbers[0] },
                "speed" => group with { Speed = new(numbers[0], numbers[^1]) },
                "spread" => group with { Spread = numbers[0] },
                "fall" => group with { Fall = numbers[0] },
                "at" => group with { At = new(numbers[0], numbers[1], numbers[2]) },
                "within" => group with { Within = new(numbers[0], numbers[1], numbers[2]) },
                "circle" => group with { Circle = new(numbers[0], numbers[^1]) },
                "arc" => group with { Arc = numbers[0] * Degree },
                "turn" => group with { Turn = new Vector2(numbers[0], numbers.ElementAtOrDefault(1)) * Degree },
                "whirl" => group with { Whirl = numbers[0] * Degree },
                "apart" => group with { Apart = numbers[0] },
                "power" => group with { Power = numbers[0] },
                _ => throw new FormatException($"particles have no {name}"),
            };
        }
        return group;
    }
}
