/*
 * Writes the index fields and lookup methods for row classes at compile time. Initialize picks the
 * classes by syntax, Describe reduces each to three strings, and once all are collected two
 * sources are built side by side. No semantic model is asked, so names, types and attributes count
 * as spelled.
 */
using System.Linq;
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace OrvTable;

/// <summary>
/// Writes for each row class, such as Tab_Item with its key Id, the index Table.ItemById and the lookups
/// TableManager.GetItemByID(id) and TableManager.GetItem(), which has all rows in the order of their file.
/// </summary>
[Generator]
public sealed class LookupGenerator : IIncrementalGenerator
{
    const string Prefix = "Tab_", KeyMark = "Key", MarkOfOneRow = "OneRow";

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        // The described strings compare by value, so edits that leave them unchanged do not cause
        // the sources to be written again.
        var rows = context.SyntaxProvider.CreateSyntaxProvider(
            (node, _) => node is ClassDeclarationSyntax row && row.Identifier.Text.StartsWith(Prefix) && !Has(row, MarkOfOneRow),
            (found, _) => Describe((ClassDeclarationSyntax)found.Node));
        context.RegisterSourceOutput(rows.Collect(), (output, found) =>
        {
            var indexes = new StringBuilder();
            var lookups = new StringBuilder();
            // Ordinal order keeps the output independent of file order and culture.
            foreach (var (name, type, key) in found.OrderBy(row => row.Name, System.StringComparer.Ordinal))
            {
                var (row, index) = (Prefix + name, $"{name}By{key}");
                indexes.AppendLine($"    public readonly OrderedDictionary<{type}, {row}> {index} = [];");
                // The emitted code needs Find and mTableInstance in TableManager under these
                // names.
                lookups.AppendLine($"    public static {row}? Get{name}ByID({type} id) => Find(mTableInstance?.{index}, id);");
                lookups.AppendLine($"    public static OrderedDictionary<{type}, {row}> Get{name}() => mTableInstance?.{index}!;");
            }
            output.AddSource("Table.Indexes.cs", Partial("OrvTable", "partial class Table", indexes));
            output.AddSource("TableManager.Lookups.cs", Partial("OrvGame", "static partial class TableManager", lookups));
        });
    }

    // The key is the first field of a row, unless another one is marked.
    static (string Name, string Type, string Key) Describe(ClassDeclarationSyntax row)
    {
        var fields = row.Members.OfType<FieldDeclarationSyntax>().ToList();
        var key = fields.FirstOrDefault(field => Has(field, KeyMark)) ?? fields[0];
        // One declaration may hold several fields; "int GuildLevel, NeedExp, MaxMember" in
        // Tab_GuildLevel gives the key GuildLevel and the index GuildLevelByGuildLevel.
        return (row.Identifier.Text.Substring(Prefix.Length), key.Declaration.Type.ToString(),
            key.Declaration.Variables[0].Identifier.Text);
    }

    /// <summary>
    /// Matches the written name only: [Key] counts, [KeyAttribute] does not.
    /// </summary>
    static bool Has(MemberDeclarationSyntax member, string mark) =>
        member.AttributeLists.SelectMany(list => list.Attributes).Any(found => found.Name.ToString() == mark);

    /// <summary>
    /// Generated code has nullable annotations off by default, hence the directive for the "?" in
    /// the lookups.
    /// </summary>
    static string Partial(string space, string type, StringBuilder members) =>
        $"#nullable enable\nusing System.Collections.Generic;\nusing OrvTable;\n\nnamespace {space};\n\npublic {type}\n{{\n{members}}}\n";
}
