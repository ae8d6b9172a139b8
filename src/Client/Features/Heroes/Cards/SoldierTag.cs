using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>What a soldier is good for, in a mark and a word.</summary>
public sealed class SoldierTag : Component
{
    public Image attributeImg;
    public Text attributeTxt;

    public void Show(Tab_Soldiers unit)
    {
        var tags = ItemHelper.ParseItemStrToStringList(unit.TagDic);
        Object.Active = tags.Count > 0;
        if (tags is not [[var word, var mark], ..]) return;
        attributeTxt.Value = I18N.T(word);
        ViewHelper.ChangeSpriteTexture(attributeImg, "new_card_tab" + mark);
    }
}
