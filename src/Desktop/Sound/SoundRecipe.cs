using System.Globalization;
using OrvEngine;

namespace OrvDesktop;

/// <summary>A sound as its author writes it: voices, and the notes that they play.</summary>
/// <remarks>
/// <code>
/// beats 120                              a minute; without it notes count in seconds
/// length 16                              of one round, for what repeats; else the sound ends with its last note
/// voice knock wood fall .02 loud .8      a name, a body of sound, and settings
/// knock 0 a4/.5 -/.5 880/1               from beat 0: notes or pitches with their lengths; "-" is a rest
/// </code>
/// Settings: `rise` and `fall` in seconds (without a fall the note holds), `loud`, `slide` (begins at so many times its pitch),
/// `dull` (lets only lower pitches through), `shake` (share of the pitch).
/// </remarks>
static class SoundRecipe
{
    const double SlideSeconds = 0.035, ReleaseSeconds = 0.04, ShakesPerSecond = 5.5;

    /// <summary>No sound by itself goes beyond this.</summary>
    public const float Loudest = 0.8f;

    // A body of sound: what rings along with the pitch, how loud, and how much sooner it dies away.
    readonly record struct Partial(double Pitch, double Loud, double Dies);

    static readonly Dictionary<string, Partial[]> sBodies = new()
    {
        ["flute"] = [new(1, 1, 0), new(2, .22, .5), new(3, .06, 1)],
        ["brass"] = [new(1, .7, 0), new(2, .6, 1), new(3, .5, 2), new(4, .32, 3), new(5, .2, 4), new(6, .12, 5)],
        ["wood"] = [new(1, 1, 0), new(2.76, .5, 1.5), new(5.4, .25, 4)],
        ["bell"] = [new(1, .8, 0), new(2, .5, .6), new(3.01, .4, 1), new(4.17, .25, 1.6), new(5.43, .18, 2.4)],
        ["drum"] = [new(1, 1, 0), new(1.59, .45, 1.5), new(2.14, .25, 2.5)],
        ["noise"] = [],
    };

    // Music is made of some ten million waves; looking them up makes it ready in time.
    static readonly double[] sSine = [.. Enumerable.Range(0, 4096).Select(i => Math.Sin(Math.Tau * i / 4096))];

    static readonly Dictionary<char, int> sNotes = new()
    {
        ['c'] = 0, ['d'] = 2, ['e'] = 4, ['f'] = 5, ['g'] = 7, ['a'] = 9, ['b'] = 11,
    };

    sealed class Voice(Partial[] body)
    {
        public readonly Partial[] Body = body;
        public readonly Dictionary<string, double> Settings = new()
        {
            ["rise"] = 0.002, ["fall"] = 0, ["loud"] = 1, ["slide"] = 1, ["dull"] = 0, ["shake"] = 0,
        };

        public double this[string setting] => Settings[setting];
    }

    readonly record struct Note(Voice Voice, double Start, double Length, double Pitch);

    /// <summary>Plays a recipe into memory; throws a <see cref="FormatException"/> that names the line it cannot read.</summary>
    public static float[] Render(string name, string text, int rate)
    {
        var voices = new Dictionary<string, Voice>();
        var notes = new List<Note>();
        var (beat, length) = (1.0, 0.0);
        var lines = text.Split('\n');
        for (var i = 0; i < lines.Length; i++)
        {
            var words = lines[i].Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            try
            {
                switch (words)
                {
                    case [] or [['#', ..], ..]:
                        break;
                    case ["beats", var each]:
                        beat = 60 / Number(each);
                        break;
                    case ["length", var all]:
                        length = Number(all) * beat;
                        break;
                    case ["voice", var called, var body, .. var settings]:
                        voices[called] = ReadVoice(sBodies[body], settings);
                        break;
                    default:
                        ReadNotes(voices[words[0]], words, beat, notes);
                        break;
                }
            }
            catch (Exception problem) when (problem is KeyNotFoundException or FormatException or IndexOutOfRangeException)
            {
                throw new FormatException($"{name}:{i + 1}: \"{lines[i].Trim()}\" is not understood", problem);
            }
        }
        return notes.Count > 0 ? Render(notes, length, rate) : throw new FormatException($"{name}: there are no notes");
    }

    static Voice ReadVoice(Partial[] body, string[] settings)
    {
        var voice = new Voice(body);
        for (var i = 0; i < settings.Length; i += 2)
        {
            if (!voice.Settings.ContainsKey(settings[i])) throw new FormatException(settings[i]);
            voice.Settings[settings[i]] = Number(settings[i + 1]);
        }
        return voice;
    }

    static void ReadNotes(Voice voice, string[] words, double beat, List<Note> notes)
    {
        var at = Number(words[1]) * beat;
        foreach (var word in words[2..])
        {
            var parts = word.Split('/');
            var length = (parts.Length > 1 ? Number(parts[1]) : 1) * beat;
            if (parts[0] != "-") notes.Add(new(voice, at, length, PitchOf(parts[0])));
            at += length;
        }
    }

    // "a4" is 440 Hz, "f#5" has its sharp; anything else is the pitch itself.
    static double PitchOf(string text)
    {
        if (!sNotes.TryGetValue(text[0], out var step)) return Number(text);
        if (text[1] == '#') step++;
        return 440 * Math.Pow(2, (step - 9) / 12.0 + text[^1] - '4');
    }

    static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);

    static float[] Render(List<Note> notes, double length, int rate)
    {
        var end = length > 0 ? length : notes.Max(note => note.Start + note.Length) + ReleaseSeconds;
        var samples = new float[(int)(end * rate)];
        foreach (var note in notes) Render(note, samples, rate);
        var peak = samples.Max(MathF.Abs);
        if (peak > Loudest)
            for (var i = 0; i < samples.Length; i++) samples[i] *= (float)(Loudest / peak);
        return samples;
    }

    // What rings on beyond the end of a round is heard at its beginning.
    static void Render(Note note, float[] samples, int rate)
    {
        var voice = note.Voice;
        var (rise, fall, slide, shake) = (voice["rise"], voice["fall"], voice["slide"], voice["shake"]);
        var smooth = voice["dull"] > 0 ? 1 - Math.Exp(-Math.Tau * voice["dull"] / rate) : 1;
        var (phase, dulled, noise) = (0.0, 0.0, 22222u);
        var count = (int)((note.Length + ReleaseSeconds) * rate);
        for (var i = 0; i < count; i++)
        {
            var t = (double)i / rate;
            var level = fall > 0 ? Math.Exp(-t / fall) : 1;
            var loud = level * Math.Min(1, t / rise) * Math.Min(1, (note.Length + ReleaseSeconds - t) / ReleaseSeconds);
            var pitch = note.Pitch * (1 + (slide - 1) * Math.Exp(-t / SlideSeconds));
            pitch *= 1 + shake * Math.Sin(Math.Tau * ShakesPerSecond * t);
            phase += pitch / rate;
            var wave = 0.0;
            foreach (var part in voice.Body)
            {
                if (part.Pitch * pitch * 2 >= rate) continue;
                var left = loud < 1 ? MathF.Pow((float)loud, (float)part.Dies) : 1;
                wave += sSine[(int)(phase * part.Pitch * sSine.Length) % sSine.Length] * part.Loud * left;
            }
            if (voice.Body.Length == 0)
            {
                noise = noise * 1664525 + 1013904223;
                wave = noise / (double)uint.MaxValue * 2 - 1;
            }
            dulled += (wave - dulled) * smooth;
            samples[((int)(note.Start * rate) + i) % samples.Length] += (float)(dulled * loud * voice["loud"]);
        }
    }
}
