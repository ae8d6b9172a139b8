using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>What a flag does, or that there is none.</summary>
public sealed class HallFlagPanel : Component
{
    static readonly Colour sBlue = Colour.Parse("8AD0FF"), sRed = Colour.Parse("FF9A86");

    public SceneObject flagContainer, noneTipsObj;
    public Image frameImg, flagImg, attributeImg;
    public Text attributeDesTxt, attributeValueTxt;

    /// <summary>The value has the colour of its flag; not on a ground of that colour.</summary>
    public bool tinted { get; set; }

    public void Show(Item? flag)
    {
        (flagContainer.Active, noneTipsObj.Active) = (flag != null, flag == null);
        if (flag == null) return;
        var row = TableManager.GetItemByID(flag.TempID)!;
        var attribute = TableManager.GetAttributeEnumByID(row.MappingId)!;
        ViewHelper.ChangeSpriteTexture(frameImg, ViewHelper.GetItemFrameBg(row.Color));
        ViewHelper.ChangeSpriteTexture(flagImg, row.Icon);
        ViewHelper.ChangeSpriteTexture(attributeImg, attribute.Icon);
        attributeDesTxt.Value = I18N.T(attribute.Name);

        // Blue flags lessen what the own units take.
        var isBlue = BattleHallProxy.IsBlueFlagItem(flag.TempID);
        attributeValueTxt.Value = (isBlue ? "-" : "+") + ViewHelper.Percent(flag.IParam);
        if (tinted) attributeValueTxt.Colour = isBlue ? sBlue : sRed;
    }
}
