using System.Numerics;
using OrvEngine;
using OrvSDK;

namespace OrvGame;

public enum BoatState { Normal, Select, Unselect, Death }

/// <summary>The sandbox's boats, of which one can be chosen.</summary>
public sealed class WarrareBoatListCtrl : Component
{
    public List<WarrareBoatItem> boatItemList;

    public void SetInitState() => boatItemList.ForEach(boat => boat.CurrentState = BoatState.Normal);

    public void OnSelectBoatItem(int index)
    {
        Notify(ApplicationFacade.CRUSADE_DISPLAY_CAMP);
        if (boatItemList[index].CurrentState is BoatState.Select or BoatState.Death) return;
        foreach (var (i, boat) in boatItemList.Index())
            if (boat.CurrentState != BoatState.Death) boat.CurrentState = i == index ? BoatState.Select : BoatState.Unselect;
    }

    protected override void OnCreated()
    {
        foreach (var (i, boat) in boatItemList.Index()) boat.boatBtn.OnClickWithSound(() => OnSelectBoatItem(i));
        SetInitState();
    }
}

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
        ViewHelper.ChangeSpriteTexture(frameImg, ViewHelper.GetItemFrameBg(hero?.Color ?? 0));
        powerText.Value = $"{power}";
    }
}
