using System.Globalization;
using System.Numerics;
using OrvEngine;
using OrvGame;

namespace OrvDesktop;

/// <summary>Plays by a file and takes pictures: one step a line, such as "press fightBtn" or "shot home.png".</summary>
sealed class ScriptPlayer(DesktopHost host)
{
    // How long a thing may take to come within reach, in seconds of the game.
    const double Patience = 20;

    /// <summary>Plays the whole file; the answer is what went wrong, or nothing.</summary>
    public string? Play(string path)
    {
        var number = 0;
        // Read line by line, so that a pipe can hand over one step after the other.
        foreach (var line in File.ReadLines(path))
        {
            number++;
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length > 0 && words[0][0] != '#' && Do(words) is { } problem) return $"{path}({number}): {problem}";
            if (host.Quitting) break;
        }
        return null;
    }

    string? Do(string[] words)
    {
        switch (words)
        {
            case ["until", var name, var seconds]:
                return host.RunUntil(() => IsShown(name), Number(seconds)) ? null : $"{name} did not appear.";
            case ["press", var name]:
                return Reach(name, () => Hands.Press(name));
            case ["tap", var x, var y]:
                Hands.Tap(new(Number(x), Number(y)));
                LetGo();
                return null;
            case ["type", .. var text]:
                return host.RunUntil(() => Hands.Type(string.Join(' ', text)), Patience) ? null : "No field takes letters.";
            case ["drag", var name, var x, var y]:
                return Reach(name, () => Hands.Drag(name, new Vector2(Number(x), Number(y))));
            case ["drag", var name, var x, var y, var hold]:
                return Reach(name, () => Hands.Drag(name, new Vector2(Number(x), Number(y)), Number(hold)));
            case ["console", .. var command]:
                return RunInConsole(string.Join(' ', command));
            case ["key", var name]:
                Input.FeedKeyUp(name);
                host.Frame();
                return null;
            case ["wait", var seconds]:
                host.RunUntil(() => false, Number(seconds));
                return null;
            case ["shot", var picture]:
                host.SavePicture(picture);
                return null;
            case ["size", var width, var height]:
                host.Resize((int)Number(width), (int)Number(height));
                host.Frame();
                return null;
            case ["quit"]:
                host.Quit();
                return null;
            default:
                return $"There is no step \"{string.Join(' ', words)}\".";
        }
    }

    string? RunInConsole(string line)
    {
        if (!GameVersion.openConsole) return "There is no console without --developer.";
        if (!host.RunUntil(() => DebugConsole.IsReady, Patience)) return "The game did not get as far as its console.";
        var problem = DebugConsole.Current!.Run(line);
        host.Frame();
        return problem;
    }

    string? Reach(string name, Func<bool> touch)
    {
        if (!host.RunUntil(touch, Patience)) return $"{name} is out of reach.";
        LetGo();
        return null;
    }

    // A touch comes down in one frame and goes up in the next.
    void LetGo()
    {
        host.Frame();
        host.Frame();
    }

    static bool IsShown(string name) =>
        Scenes.FindAll<Component>().Any(part => part.Running && (part.Name == name || part.GetType().Name == name));

    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
