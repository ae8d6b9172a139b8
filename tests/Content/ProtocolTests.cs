/*
 * Compares the compiled Protobuf schemas with an agreed list kept as text. Lines and Values turn
 * each file, message and enum into one line built from numbers, names and types, and the test
 * reports the lines that only one side has. A deliberate change to a schema therefore needs the
 * same change in messages.txt.
 */
using Google.Protobuf.Reflection;

namespace OrvTests;

// The game and its servers know every message by its place in the schema, and every field by number, name and type.
public sealed class ProtocolTests
{
    static readonly FileDescriptor[] Schemas =
    [
        Com.ComReflection.Descriptor, Logic.LogicReflection.Descriptor, Account.AccountReflection.Descriptor,
        Verify.VerifyReflection.Descriptor, Bi.BiReflection.Descriptor,
    ];

    [Fact]
    public void Messages_are_as_agreed()
    {
        var inventory = Path.Combine(PackedContent.Repository, "tests/Content/messages.txt");
        var agreed = File.ReadAllLines(inventory);
        var built = Schemas.SelectMany(Lines).ToArray();
        // Except compares sets, so the order of lines does not matter, and a changed line shows up
        // twice, once with "-" and once with "+".
        string[] changes = [.. agreed.Except(built).Select(line => "- " + line), .. built.Except(agreed).Select(line => "+ " + line)];
        Assert.True(changes.Length == 0,
            $"If this is meant, change {inventory}. New messages go to the end of their schema.\n{string.Join('\n', changes)}");
    }

    static IEnumerable<string> Lines(FileDescriptor file) =>
    [
        Line($"{file.Name}:", file.Dependencies.Select(other => other.Name)),
        .. file.MessageTypes.SelectMany(Lines),
        .. file.EnumTypes.Select(Values),
    ];

    /// <summary>
    /// Index is the place among its siblings, so a message put in between changes the lines of
    /// those after it too. Map entries are left out because Kind writes them within their field.
    /// </summary>
    static IEnumerable<string> Lines(MessageDescriptor message) =>
    [
        Line($"{message.Index} {message.FullName}:", message.Fields.InFieldNumberOrder().Select(Text)),
        .. message.NestedTypes.Where(type => !type.IsMapEntry).SelectMany(Lines),
    ];

    static string Values(EnumDescriptor type) =>
        Line($"{type.Index} {type.FullName}:", type.Values.Select(value => $"{value.Number} {value.Name}"));

    /// <summary>
    /// A message without fields would end in a space after the colon; TrimEnd removes it.
    /// </summary>
    static string Line(string head, IEnumerable<string> parts) => $"{head} {string.Join(", ", parts)}".TrimEnd();

    /// <summary>
    /// The JSON name is written only where it differs: "user_id" with "userId" ends in "json
    /// userId".
    /// </summary>
    static string Text(FieldDescriptor field) =>
        $"{field.FieldNumber} {field.Name} {Kind(field)}{(field.JsonName == field.Name ? "" : $" json {field.JsonName}")}";

    static string Kind(FieldDescriptor field)
    {
        // This comes before the test for repeated, because a map field is also a repeated field of
        // entry messages.
        if (field.IsMap) return $"map<{string.Join(", ", field.MessageType.Fields.InFieldNumberOrder().Select(Kind))}>";
        var type = field.FieldType switch
        {
            FieldType.Message => field.MessageType.FullName,
            FieldType.Enum => field.EnumType.FullName,
            var plain => plain.ToString().ToLowerInvariant(),
        };
        return field.IsRepeated ? $"repeated {type}" : type;
    }
}
