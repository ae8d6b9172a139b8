/*
 * Runs the list that switches between the battle's own formation and the kept ones. Init pairs
 * each item under formationListObj with the entry of FormationTypesDic at the same index, and
 * items hand that index back on a click or a rename. A click only publishes a change event; the
 * marks move when UpdateSelectedState is called with the type now at hand.
 */
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>The formation of this kind of battle, and three that the player keeps for any of them.</summary>
public sealed class FormationEditorUI : Component
{
    const int MostLetters = 8;

    static readonly BattleType[] sWithout =
    [
        BattleType.SpDungeon1, BattleType.SpDungeon2, BattleType.SpDungeon3, BattleType.SpDungeon4,
        BattleType.NTFAttack, BattleType.NTFDefense,
    ];

    // The first belongs to the battle and has no number of its own.
    static readonly FormationType?[] FormationTypesDic =
        [null, FormationType.Custom1, FormationType.Custom2, FormationType.Custom3];

    public SceneObject formationListObj;

    FormationEditorItem[] mFormationEditorList = [];
    int mSelectedIndex;

    static CampManager Camp => CampManager.Instance;

    public static bool IsOffered(BattleType type) =>
        !sWithout.Contains(type) && UnlockSystemHelper.IsFunctionUnlock("custom_formation");

    public void Init(int currentType)
    {
        PointerEvents.ForgetClicked(); // who clicks its button twice wants it open
        mFormationEditorList = [.. formationListObj.GetAllInChildren<FormationEditorItem>()];
        var atHand = I18N.T(Camp.CurDefaultFormationType == (int)FormationType.Pve ? "lineup_name_default" : "lineup_name_here");
        for (var i = 0; i < mFormationEditorList.Length; i++)
        {
            // There may be no more items than entries in FormationTypesDic, or this throws.
            var type = FormationTypesDic[i];
            // Item 0 gets no rename callback, so ChangeFormationNameCallBack can count on a type
            // at its index.
            mFormationEditorList[i].Init(i, type is { } own ? Camp.GetFormationName(own) : atHand, OnSelectItem,
                type == null ? null : ChangeFormationNameCallBack);
        }
        UpdateSelectedState(currentType);
        Guide.CheckPoint(GuideStep.Presets);
    }

    public void UpdateSelectedState(int curFormationType)
    {
        // A type outside the table gives -1, raised to 0: Custom2 marks item 2, Pve marks item 0.
        mSelectedIndex = Math.Max(0, Array.IndexOf(FormationTypesDic, (FormationType)curFormationType));
        foreach (var item in mFormationEditorList) item.UpdateSelect(mSelectedIndex);
    }

    void OnSelectItem(int index)
    {
        if (index == mSelectedIndex) return;
        // The formation at hand goes first, then the target; item 0 has no type in the table, so
        // the battle's default stands in.
        EventManager.Publish(new GameEvents.ChangeCampFormation((FormationType)Camp.CurFormationType,
            FormationTypesDic[index] ?? (FormationType)Camp.CurDefaultFormationType));
    }

    // False when the name cannot be taken.
    bool ChangeFormationNameCallBack(int index, string name)
    {
        // Length counts UTF-16 units: eight ordinary letters pass and nine fail, but an emoji may
        // count as two or more.
        if (name.Length > MostLetters)
        {
            UIManager.Instance.Show1ButtonTips("", I18N.T("lineup_name_too_long"), null, isCloseBg: true);
            return false;
        }
        if (!StringHelper.CheckReadable(name)) return false;
        Camp.SetCustomFormationName(FormationTypesDic[index]!.Value, name);
        return true;
    }
}
