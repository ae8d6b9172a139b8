using OrvEngine;

namespace OrvGame;

/// <summary>A popup of the tutorial about cards. Only its button closes it, since the button ends its step.</summary>
public abstract class CardGuideUI : UIPopup
{
    public Button okBtn;

    protected override void OnCreated()
    {
        base.OnCreated();
        canCloseByClickBlackBgWhenPopu = false;
    }
}

/// <summary>Explains with a text and some cards.</summary>
public abstract class ExplainingCardGuideUI : CardGuideUI
{
    protected const int Militia = GameConstant.FIRST_SOLDIER_ID, Slinger = 1110801;

    public Text desc;
    public List<RawImage> portraits;

    /// <summary>Whom the cards show.</summary>
    protected abstract int[] Soldiers { get; }

    public void Explain(string textKey)
    {
        desc.Value = I18N.T(textKey);
        foreach (var (portrait, soldier) in portraits.Zip(Soldiers)) ViewHelper.SetSoldierIcon(portrait, soldier);
    }
}

/// <summary>Shows how two troops become one.</summary>
public sealed class MergeCardGuideUI : ExplainingCardGuideUI
{
    protected override int[] Soldiers => [Militia, Militia, Militia];
}

/// <summary>Shows how a troop is moved.</summary>
public sealed class MoveCardGuideUI : ExplainingCardGuideUI
{
    protected override int[] Soldiers => [Slinger, Militia];
}

/// <summary>Shows that more soldiers come along the road.</summary>
public sealed class UnlockAllCardGuideUI : ExplainingCardGuideUI
{
    const int Axeman = 1111501, Thornguard = 1113801, Lightbearer = 1112001;

    protected override int[] Soldiers => [Militia, Axeman, Thornguard, Lightbearer];
}

/// <summary>The soldier whom the last stage has unlocked.</summary>
public sealed class UnlockCardGuideUI : CardGuideUI
{
    public RawImage cardIcon;
    public Image cardBack, cardBorder, raceImg;
    public Text soldierName;

    public void Show(int soldierId)
    {
        var soldier = TableManager.GetSoldiersByID(soldierId)!;
        soldierName.Value = I18N.T(soldier.Name);
        ViewHelper.SetSoldierIcon(cardIcon, soldierId);
        ViewHelper.SetSoldierIconBorder(cardBorder, soldierId);
        ViewHelper.ChangeSpriteTexture(cardBack, ViewHelper.GetCardBg(soldier.Color));
        ViewHelper.ChangeSpriteTexture(raceImg, ViewHelper.GetRaceIconPath(soldier.Species));
    }
}
