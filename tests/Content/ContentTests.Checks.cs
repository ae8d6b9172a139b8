using OrvTable;

namespace OrvTests;

// The words in which a feature says what the readers of its tables rely on and no type says.
public sealed partial class ContentTests
{
    const string Gap = "rows must count from 1 without a gap.", Stages = "its stages must follow on those of the row before.";

    // Each id in the field is the key of a row of the target; 0 and "" name none.
    void Refer(string table, string field, string target)
    {
        foreach (var row in Rows(table))
            foreach (var id in Values(row, field).Where(id => id is not ("0" or "")))
                if (!Has(target, id)) Report(table, row, $"{field} {id} is no row of {target}.");
    }

    void Forbid(string table, string problem, IEnumerable<ITableSerializable> wrong)
    {
        foreach (var row in wrong) Report(table, row, problem);
    }

    static IEnumerable<ITableSerializable> Uncounted<TRow>(OrderedDictionary<int, TRow> rows, int first = 1)
        where TRow : ITableSerializable =>
        rows.Where((row, index) => row.Key != first + index).Select(row => (ITableSerializable)row.Value);

    static IEnumerable<ITableSerializable> Falling<TRow>(IEnumerable<TRow> rows, Func<TRow, int> value, int? first = null)
        where TRow : ITableSerializable
    {
        int? before = null;
        foreach (var row in rows)
        {
            if (before == null ? first != null && value(row) != first : value(row) <= before) yield return row;
            before = value(row);
        }
    }

    // Together, the rows have to reach from the first to the last stage.
    static IEnumerable<ITableSerializable> Torn<TRow>(ICollection<TRow> rows, Func<TRow, (int, int)> range)
        where TRow : ITableSerializable
    {
        var next = 1;
        foreach (var (index, row) in rows.Index())
        {
            var (first, last) = range(row);
            if (first != next || index == rows.Count - 1 && last != sTable.GetKeyValueConfig!.MaxLevel) yield return row;
            next = last + 1;
        }
    }

    static List<List<int>> Items(string text) => ItemHelper.ParseItemStrToIntList(text);

    static Dictionary<int, int> Counts(string text) => ItemHelper.ParseItemStrToDict(text);

    static int TypeOf(int item) => sTable.ItemById.GetValueOrDefault(item)?.ItemType ?? -1;
}
