/*
 * Pins down the binary table format from both sides: TableWriter makes the bytes, Read turns them
 * into a Table, and the tests compare rows, bytes or error messages. A fixed sample guards against
 * a slip that writer and reader share, which a mere round trip would not show. Filled and Values
 * serve the round trip over all tables, working through RowLayout, so a new column is covered
 * without a change here.
 */
using OrvTable;

namespace OrvTests;

// The format of table files, and what the tables make of it.
public class TableTests
{
    // One table "item" with one row: Id 7, ItemType 3.
    static readonly byte[] Sample = Convert.FromHexString(
        "060000004B454C444F520400000000006F00040000006974656D01000000100000000000020007000000" + "0200020003000000");

    [Fact]
    public void The_sample_file_reads_and_writes_as_it_stands()
    {
        var table = Read(Sample);
        Assert.Equal(3, table.ItemById[7].ItemType);
        // Writing the row that was read must give the same bytes again, not just equal values.
        Assert.Equal(Sample, TableWriter.Write([("item", [table.ItemById[7]])]));
    }

    [Theory]
    [InlineData(4, 0x4C, "Invalid keldor file")]
    [InlineData(10, 5, "Invalid keldor version")]
    [InlineData(30, 0x11, "Out of struct bound")] // the row's size
    [InlineData(36, 11, "Invalid tag type")]
    [InlineData(0, 0xFF, "Out of struct bound")]
    public void A_damaged_byte_is_named(int at, byte value, string message)
    {
        // Sample is shared by the tests, so the damage is done to a copy.
        var damaged = Sample.ToArray();
        damaged[at] = value;
        Assert.Equal(message, Assert.Throws<InvalidDataException>(() => Read(damaged)).Message);
    }

    [Fact]
    public void Whatever_a_file_holds_beyond_the_known_is_stepped_over()
    {
        // It is written first under an unknown table name and then as an item, so the reader has
        // to get past a whole table before it finds the known one.
        var stranger = new Stranger { Id = 5, Name = "kept", ItemType = "of another kind", More = ["a", "b"] };
        var table = Read(
        [
            .. TableWriter.Write([("a_table_of_later_days", [stranger]), ("item", [stranger])]),
            0, 0, 0, // a cut tag ends the file
        ]);
        // Name is kept, while ItemType, a text here but a number in Tab_Item, is passed over and
        // stays 0.
        Assert.Equal(("kept", 0), (table.ItemById[5].Name, table.ItemById[5].ItemType));
    }

    [Fact]
    public void A_row_replaces_the_one_with_its_key_and_takes_its_place()
    {
        // The third row has the key of the first and takes over its place, so the result is c, b
        // and not b, c.
        Tab_Item[] rows = [new() { Id = 2, Name = "a" }, new() { Id = 1, Name = "b" }, new() { Id = 2, Name = "c" }];
        Assert.Equal(["c", "b"], Read(TableWriter.Write([("item", rows)])).ItemById.Values.Select(row => row.Name));
    }

    // Fields after a free place; a slip here would shift every value that follows.
    [Theory]
    [InlineData(typeof(Tab_SkillConfig), nameof(Tab_SkillConfig.Level), 3)]
    [InlineData(typeof(Tab_SkillConfig), nameof(Tab_SkillConfig.ParamValue10), 35)]
    [InlineData(typeof(Tab_SkillConfigMonster), nameof(Tab_SkillConfigMonster.ParamValue10), 34)]
    [InlineData(typeof(Tab_Tower), nameof(Tab_Tower.Id), 1)]
    [InlineData(typeof(Tab_Config), nameof(Tab_Config.StageLevelDamageCoefficient), 37)]
    [InlineData(typeof(Tab_Config), nameof(Tab_Config.TRTAddress), 119)]
    [InlineData(typeof(Tab_Config), nameof(Tab_Config.ArenaTopNameNumber), 171)]
    [InlineData(typeof(Tab_Config), nameof(Tab_Config.NftUrlPapa), 176)]
    public void Fields_have_their_places(Type row, string field, int index) =>
        Assert.Equal(index, (int)(RowLayout.Of(row).Columns.Single(column => column.Name == field).Tag & 0xFFFF));

    [Fact]
    public void Every_table_survives_writing_and_reading()
    {
        // These names keep their capitals, such as SkillBase, unlike the form skill_base that the
        // table files use.
        var names = typeof(Table).GetFields()
            .Select(field => field.FieldType.GetGenericArguments()[^1].Name["Tab_".Length..]).ToArray();
        var rows = names.Select(name => Filled(Table.ShapeOf(name)!.RowType)).ToArray();
        var file = TableWriter.Write(names.Zip(rows, (name, row) => (name, (IReadOnlyCollection<ITableSerializable>)[row])));

        var table = Read(file);
        // The fields come in the same order as for the names above, which the comparison below
        // relies on. A dictionary is asked for its values, as it would otherwise yield pairs.
        var held = typeof(Table).GetFields().SelectMany(field => field.GetValue(table) switch
        {
            System.Collections.IDictionary index => index.Values.Cast<ITableSerializable>(),
            var list => ((System.Collections.IEnumerable)list!).Cast<ITableSerializable>(),
        });
        // Rows are compared as text, field by field.
        Assert.Equal(rows.Select(Values), held.Select(Values));
    }

    /// <summary>
    /// An empty text gives no items. For an id named twice the later count replaces the earlier, so
    /// 5 gets 3 and not 4; the space before the 3 does no harm.
    /// </summary>
    [Theory]
    [InlineData("", "")]
    [InlineData("[[5,1],[5, 3],[6,2]]", "5:3 6:2")]
    public void Item_strings_are_read(string text, string expected) =>
        Assert.Equal(expected, string.Join(' ', ItemHelper.ParseItemStrToDict(text).Select(pair => $"{pair.Key}:{pair.Value}")));

    [Fact]
    public void Other_lists_in_texts_are_read()
    {
        // Here the space is kept, " b", and the lists need no outer brackets.
        Assert.Equal([["a", " b"], ["c"]], ItemHelper.ParseItemStrToStringList("[a, b],[c]"));
        // Numbers may stand bare or in quotation marks within the same text.
        Assert.Equal(0.5, ItemHelper.ParseStrToDic<int, double>("[[1,0.5],[\"2\",\"1.5\"]]")[1]);
    }

    static Table Read(byte[] file)
    {
        var table = new Table();
        table.Deserialize(new TableReader(new MemoryStream(file)));
        return table;
    }

    // A different value in every field.
    static ITableSerializable Filled(Type type)
    {
        var row = (ITableSerializable)Activator.CreateInstance(type)!;
        // The third column gets 30, or 30 and 31 if it is a list, so values that land in a
        // neighbouring column show up. Flags are simply true and cannot tell such a swap.
        foreach (var (column, number) in RowLayout.Of(type).Columns.Select((column, index) => (column, index + 1)))
            for (var i = 0; i < (column.IsList ? 2 : 1); i++)
                column.Add(row, column.Kind == typeof(bool) ? true : Convert.ChangeType(number * 10 + i, column.Kind));
        return row;
    }

    /// <summary>
    /// The type's name goes in front, so rows of different tables with the same values still
    /// differ.
    /// </summary>
    static string Values(ITableSerializable row) =>
        $"{row.GetType().Name}: {string.Join(' ', RowLayout.Of(row.GetType()).Columns.SelectMany(column => column.Values(row)))}";

    // A row of a newer game: a field changed its kind, others were added.
    class Stranger : ITableSerializable
    {
        public int Id;
        public string Name = "", ItemType = "";
        /// <summary>
        /// The attribute gives this field place 40 instead of the one after ItemType.
        /// </summary>
        [FieldIndex(40)] public List<string> More = [];
    }
}
