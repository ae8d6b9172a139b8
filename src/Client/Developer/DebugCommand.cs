using System.Globalization;
using System.Reflection;

namespace OrvGame;

/// <summary>Marks a static method as a command of the debug console; it may take ints, floats, strings and enums.</summary>
/// <param name="name">One word, or two. Commands may share a name if they take different numbers of arguments.</param>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class DebugCommandAttribute(string name, string help) : Attribute
{
    public string Name => name;

    public string Help => I18N.Instance.CurrentLanguage is Language.CHS or Language.CHT && Chinese != "" ? Chinese : help;

    /// <summary>The help for those who play in Chinese.</summary>
    public string Chinese { get; set; } = "";

    /// <summary>The command shows something, so the console gets out of the way.</summary>
    public bool ClosesConsole { get; set; }
}

/// <summary>A line of the console is wrong; the message says how. Commands throw it before they change anything.</summary>
public sealed class WrongCommandException(string message) : Exception(message);

/// <summary>One command of the console, and how a typed line becomes a call of it.</summary>
public sealed class DebugCommand(DebugCommandAttribute mark, MethodInfo method)
{
    readonly ParameterInfo[] mParameters = method.GetParameters();
    readonly string[] mName = mark.Name.Split(' ');

    public static IReadOnlyList<DebugCommand> All { get; } =
    [
        .. from found in MarkedMethods.Marked<DebugCommandAttribute>()
           orderby found.Mark.Name.ToLowerInvariant(), found.Method.GetParameters().Length
           select new DebugCommand(found.Mark, found.Method),
    ];

    public DebugCommandAttribute Mark => mark;

    /// <summary>As the help writes it: "ai &lt;itemId&gt; &lt;num&gt;".</summary>
    public string Usage => string.Join(' ', [mark.Name, .. mParameters.Select(Shown)]);

    /// <summary>The command that a line asks for, and the values that it gives.</summary>
    public static (DebugCommand Command, object?[] Values) Parse(string line)
    {
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var named = All.Where(command => command.IsNamedBy(words)).OrderByDescending(command => command.mName.Length).ToList();
        if (named.Count == 0) throw new WrongCommandException($"There is no command \"{words.FirstOrDefault()}\". Try \"help\".");
        var fitting = named.Find(command => command.Takes(words.Length - command.mName.Length))
            ?? throw new WrongCommandException($"It is written: {string.Join(", or ", named.Select(command => command.Usage))}");
        return (fitting, fitting.ValuesOf(words[fitting.mName.Length..]));
    }

    public void Run(object?[] values) => method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, values, null);

    bool IsNamedBy(string[] words) => words.Take(mName.Length).SequenceEqual(mName, StringComparer.OrdinalIgnoreCase);

    bool Takes(int count) => count <= mParameters.Length && count >= mParameters.Count(parameter => !parameter.IsOptional);

    object?[] ValuesOf(string[] words) =>
        [.. mParameters.Select((parameter, i) => i < words.Length ? ValueOf(parameter, words[i]) : parameter.DefaultValue)];

    static object ValueOf(ParameterInfo parameter, string word)
    {
        var type = parameter.ParameterType;
        if (type == typeof(string)) return word;
        if (type == typeof(int))
            return int.TryParse(word, CultureInfo.InvariantCulture, out var whole) ? whole : throw Wrong("a whole number");
        if (type == typeof(float))
        {
            var isNumber = float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var number);
            return isNumber && float.IsFinite(number) ? number : throw Wrong("a number");
        }

        // The protocol writes NFT_ATTACK for what the code calls NftAttack.
        var isMember = Enum.TryParse(type, word.Replace("_", ""), ignoreCase: true, out var member) && !word.Contains(',');
        if (isMember && Enum.IsDefined(type, member!)) return member!;
        throw Wrong($"one of {string.Join(", ", Enum.GetNames(type))}");

        WrongCommandException Wrong(string wanted) => new($"{parameter.Name} has to be {wanted}, not \"{word}\".");
    }

    static string Shown(ParameterInfo parameter) => parameter.IsOptional ? $"[{parameter.Name}]" : $"<{parameter.Name}>";
}
