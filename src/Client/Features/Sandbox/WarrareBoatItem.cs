/*
 * Draws one boat of the sandbox. CurrentState governs the highlight, the offset and the greying,
 * while UpdateHeroData fills in the hero, the frame and the power. Neither touches what the other
 * sets, so they can be called in any order.
 */
using System.Numerics;
using OrvEngine;

namespace OrvGame;

public enum BoatState { Normal, Select, Unselect, Death }

/// <summary>A boat, with the hero and the power of the army that it carries.</summary>
public sealed class WarrareBoatItem : Component
{
    const float AVATERPOS = -45;

    public Button boatBtn;
    public Image frameImg, avaterImg;
    public Text powerText;
    public SceneObject frameGroup, powerGroup, emptyIcon, redTipsObj, selectObj, unselectObj;

    public BoatState CurrentState
    {
        get;
        set
        {
            field = value;
            // Only Unselect shifts the frame, by -45, and swaps the select object for the unselect
            // one; the other three states share the same place and object.
            var isAside = value == BoatState.Unselect;
            powerGroup.Active = value == BoatState.Select;
            frameGroup.Transform.LocalPosition = isAside ? Vector3.UnitY * AVATERPOS : Vector3.Zero;
            frameImg.Grey = avaterImg.Grey = value == BoatState.Death;
            (selectObj.Active, unselectObj.Active) = (!isAside, isAside);
        }
    }

    /// <param name="heroTempID">0 for a boat without a hero.</param>
    public void UpdateHeroData(int heroTempID, int power, bool isComplete)
    {
        var hero = TableManager.GetItemByID(heroTempID);
        (avaterImg.Object.Active, emptyIcon.Active, redTipsObj.Active) = (hero != null, hero == null, !isComplete);
        if (hero != null) ViewHelper.ChangeSpriteTexture(avaterImg, hero.Icon);
        // Set without a hero too, with colour 0, so that the frame of an earlier hero does not
        // remain.
        ViewHelper.ChangeSpriteTexture(frameImg, ViewHelper.GetItemFrameBg(hero?.Color ?? 0));
        powerText.Value = $"{power}";
    }
}
