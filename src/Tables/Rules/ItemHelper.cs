/*
 * Turns the item strings of the tables into lists and dictionaries, and follows a card through the
 * item and rank tables. The JSON readers go through Parse, where null or empty text gives an empty
 * collection: loops need no check, but a caller that takes entry [0] needs text with content. The
 * lookups answer -1 where a step finds no row.
 */
using System.Globalization;
using System.Text.Json;

namespace OrvGame;

/// <summary>
/// Item strings, "[[id,count],…]", which many fields of the tables hold, and questions about the items that they name.
/// The client adds what needs the player's bag.
/// </summary>
public static class ItemHelper
{
    public const int ITEM_TYPE_CAN_USE = 13;
    public const int ITEM_TYPE_SOLDIER = 16;
    public const int ITEM_TYPE_HERO = 17;
    public const int ITEM_TYPE_SP_REWARD = 18;
    public const int ITEM_TYPE_AVATAR = 20;
    public const int ITEM_TYPE_FRAME = 21;
    public const int ITEM_TYPE_HERO_FRAGMENT = 22;
    public const int ITEM_TYPE_LUCKYWHEEL = 23;
    public const int ITEM_TYPE_ATTRIBUTE_BUFF = 24;
    public const int ITEM_TYPE_BATTLE_HALL_FLAG = 31;

    public static List<List<int>> ParseItemStrToIntList(string? text) => Parse<List<List<int>>>(text);

    public static List<int> ParseItemStrToOneItemInts(string? text) => Parse<List<int>>(text);

    // Words without quotation marks: "[a,b],[c]".
    public static List<List<string>> ParseItemStrToStringList(string? text) => string.IsNullOrEmpty(text) ? [] :
        text.Split("],[").Select(group => group.Replace("[", "").Replace("]", "").Split(',').ToList()).ToList();

    public static Dictionary<int, int> ParseItemStrToDict(string? text)
    {
        var counts = new Dictionary<int, int>();
        // Of two pairs with one id the later count replaces the earlier: "[[1,5],[1,3]]" gives 3
        // for 1, not 8.
        foreach (var pair in ParseItemStrToIntList(text)) counts[pair[0]] = pair[1];
        return counts;
    }

    public static Dictionary<TKey, TValue> ParseStrToDic<TKey, TValue>(string? text) where TKey : notnull
    {
        var values = new Dictionary<TKey, TValue>();
        // Going through text lets 5 and "5" both become the int 5.
        foreach (var pair in Parse<List<List<JsonElement>>>(text)) values[Convert<TKey>(pair[0])] = Convert<TValue>(pair[1]);
        return values;

        static T Convert<T>(JsonElement value) =>
            (T)System.Convert.ChangeType(value.ToString(), typeof(T), CultureInfo.InvariantCulture);
    }

    public static int GetItemType(int templateId) => TableManager.GetItemByID(templateId)?.ItemType ?? -1;

    public static int GetLevelByTemID(int templateId) =>
        TableManager.GetRankDataByID(RankIds.OfCard(templateId))?.Level ?? -1;

    // Fragments stand for their hero's card, and cards for a rank of their unit.
    public static int GetSoilderByTemID(int templateId)
    {
        var item = TableManager.GetItemByID(templateId);
        // A fragment's MappingId is a card's id, so it takes one step more to reach the card's own
        // MappingId, the key of rank_data.
        if (item?.ItemType == ITEM_TYPE_HERO_FRAGMENT) item = TableManager.GetItemByID(item.MappingId);
        return TableManager.GetRankDataByID(item?.MappingId ?? 0)?.SoldiersId ?? -1;
    }

    /// <summary>
    /// The JSON word null gives an empty value too; malformed text throws a JsonException.
    /// </summary>
    static T Parse<T>(string? text) where T : new() =>
        string.IsNullOrEmpty(text) ? new T() : JsonSerializer.Deserialize<T>(text) ?? new T();
}
