/*
 * Shows one formation of the list and lets its name be edited in place. Init hands it an index and
 * callbacks, UpdateSelect marks it when that index is the chosen one, and the rename button swaps
 * the marked look for a text field. When the edit ends, EndRename swaps back and shows the new
 * name only if the rename callback returns true.
 */
using System.Text;
using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>One formation of the list. The chosen one can be given another name.</summary>
public sealed class FormationEditorItem : Component
{
    public Button itemBtn, renameBtn;
    public Text normalName, selectName;
    public SceneObject selectObj, inputObj;
    public InputField inputField;

    int mItemIndex;
    bool mIsChosen;
    string mCurrentName = "";
    Action<int>? mSelected;
    Func<int, string, bool>? mChangeNameAction;

    /// <summary>Without a way to change its name it offers none.</summary>
    public void Init(int index, string formationName, Action<int> selected, Func<int, string, bool>? changeName)
    {
        (mItemIndex, mSelected, mChangeNameAction) = (index, selected, changeName);
        renameBtn.Object.Active = changeName != null;
        if (changeName == null) selectName.Rect.OffsetMax = normalName.Rect.OffsetMax;
        Show(formationName);
    }

    public void UpdateSelect(int selectIndex)
    {
        selectObj.Active = mIsChosen = selectIndex == mItemIndex;
        inputObj.Active = false;
    }

    protected override void OnCreated()
    {
        itemBtn.OnClickWithSound(() => mSelected?.Invoke(mItemIndex));
        renameBtn.OnClickWithSound(() =>
        {
            // mIsChosen keeps its value while the marked look is hidden, so EndRename can restore
            // it.
            selectObj.Active = false;
            inputObj.Active = true;
            inputField.SetWithoutNotice(mCurrentName);
            inputField.Focus();
            inputField.SelectAll();
        });
        normalName.Markup = selectName.Markup = false;
        inputField.Takes = OnValidateInput;
        inputField.Ended.Subscribe(EndRename).AddTo(this);
    }

    /// <summary>
    /// Refuses only the plain space; other white space passes here.
    /// </summary>
    static bool OnValidateInput(Rune letter) => letter != new Rune(' ');

    void EndRename(string name)
    {
        selectObj.Active = mIsChosen;
        inputObj.Active = false;
        // An empty or unchanged name does not reach the callback. A refused one leaves the old
        // text, since only Show changes mCurrentName.
        if (name != "" && name != mCurrentName && mChangeNameAction?.Invoke(mItemIndex, name) == true) Show(name);
    }

    void Show(string name) => mCurrentName = normalName.Value = selectName.Value = name;
}
