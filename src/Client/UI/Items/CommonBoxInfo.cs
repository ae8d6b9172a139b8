/*
 * Looks an item id up in the item table and fills the icon, count and translated description from
 * its row.
 */
using System.Globalization;
using OrvEngine;

namespace OrvGame;

/// <summary>What a chest holds, in words.</summary>
public sealed class CommonBoxInfo : Component
{
    public Image imageItem;
    public Text textItemCount, textDesc;

    public void SetData(int itemId, int count)
    {
        var row = TableManager.GetItemByID(itemId);
        // An id without a row passes on an empty icon name and text key, yet its count is still
        // written.
        ViewHelper.ChangeSpriteTexture(imageItem, row?.Icon ?? "");
        textItemCount.Value = count.ToString(CultureInfo.InvariantCulture);
        textDesc.Value = I18N.T(row?.Desc ?? "");
    }
}
