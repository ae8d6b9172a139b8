using OrvEngine;

namespace OrvGame;

/// <summary>One kind of soldier: who he is, where he comes from, and his values and skill at any rank.</summary>
public sealed class SoldierDetailUI : UIPopup
{
    public BoxCardItem soldierCard;
    public SoldierTag tag;
    public Text soldierNmaeText, descText, sourceText, rankText, hpText, defText, attText, spedText, numText, professionText;
    public Toggle defaultToggle, skillToggle;
    public SceneObject defaultContentObj, skillContentObj;
    public Image skillImage, professionImage;
    public Text skillNameText, skillDescText;
    public ListPoolComponent skillAttParent;
    public Button leftBtn, rightBtn, closeBtnImage;

    public void ShowTab(bool skill) => (defaultContentObj.Active, skillContentObj.Active) = (!skill, skill);
}

/// <summary>One number of a soldier's skill.</summary>
public sealed class SoldierAttriItem : Component
{
    public Image iconImage;
    public Text typeText, numText;

    public void UpdateData(SkillWords.Parameter number, int level)
    {
        ViewHelper.ChangeSpriteTexture(iconImage, number.Show.Icon);
        typeText.Value = number.Name;
        numText.Value = number.Values.Count == 0 ? "表中为空" : ViewHelper.GetAttSuffix(number.At(level), number.Show.Format);
    }
}
