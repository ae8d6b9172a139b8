using OrvEngine;

namespace OrvGame;

/// <summary>How the reward of a milestone shows: its first item, and how many, or by how much a buff strengthens.</summary>
static class MilestoneReward
{
    public static void Show(string reward, CommonItemUI1 cell, Text countText)
    {
        if (ItemHelper.ParseItemStrToIntList(reward) is not [[var item, var count], ..]) return;
        cell.UpdateData(item, 0);
        countText.Value = PercentOf(item) ?? StringUtils.ToShort(count);
    }

    /// <summary>"2.5%" for a buff; null for anything else.</summary>
    public static string? PercentOf(int item)
    {
        if (TableManager.GetItemByID(item) is not { ItemType: ItemHelper.ITEM_TYPE_ATTRIBUTE_BUFF } row) return null;
        return ViewHelper.Percent(TableManager.GetAttributeBuffByID(row.MappingId)?.ModifyValue.FirstOrDefault() ?? 0);
    }
}
