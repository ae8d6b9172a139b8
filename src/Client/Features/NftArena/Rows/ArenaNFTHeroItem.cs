using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>One of the three heroes of an army: face and level, an empty place, or a mark for somebody unknown.</summary>
public sealed class ArenaNFTHeroItem : Component
{
    public CommonItemUI1 itemUI;
    public Text levelTxt;
    public SceneObject emptyObj, unknowObj, nullTxtObj;

    /// <summary>Fills the places in their order; those of a deleted player are unknown.</summary>
    public static void ShowAll(List<ArenaNFTHeroItem> places, IEnumerable<Item> heroes, bool isUnknow)
    {
        foreach (var (i, place) in places.Index()) place.Init(heroes.ElementAtOrDefault(i), isUnknow);
    }

    public void Init(Item? hero, bool isUnknow = false)
    {
        var isTaken = hero != null && !isUnknow;
        itemUI.Object.Active = levelTxt.Object.Active = isTaken;
        (emptyObj.Active, unknowObj.Active, nullTxtObj.Active) = (!isTaken, isUnknow, !isUnknow);
        if (!isTaken) return;
        itemUI.UpdateData(hero!.TempID, count: 0);
        levelTxt.Value = I18N.T("ui_nft_arena_hero_level", "num", hero.Level);
    }
}
