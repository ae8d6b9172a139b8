using System.Numerics;
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>A member with name and power. The player's own cell stands out.</summary>
public sealed class GuildUserItem : Component
{
    public PlayerCard card;
    public Button editorBtn;

    Action<GuildUser, Vector3>? mEditorAction;

    public GuildUser? User { get; private set; }

    public void Init(GuildUser? user, Action<GuildUser, Vector3>? editorCallBack)
    {
        (User, mEditorAction) = (user, editorCallBack);
        if (user == null) card.ShowNobody();
        else card.Show(user.Base, user.CombatEFT, rules: CardRules.NeverDeleted);
        ViewHelper.SetRowPaper(editorBtn.Face, PlayerCard.IsOwn(user?.Base));
    }

    protected override void OnCreated()
    {
        card.playerName.GetComponent<Text>()!.Lines = 1; // a long name shrinks, as there is no room below it
        editorBtn.OnClickWithSound(() => mEditorAction?.Invoke(User!, Transform.Position));
    }
}

/// <summary>The members of one job, below a header that folds them away.</summary>
public sealed class GuildUsersTitleLineItem : Component
{
    public Transform upDownTrans;
    public Text memberCountTxt;
    public Button selectBtn;
    public ListPoolComponent users;

    public void Display(bool unfolded)
    {
        users.Object.Active = unfolded;
        upDownTrans.LocalScale = new(1, unfolded ? -1 : 1, 1);
    }

    protected override void OnCreated() => selectBtn.OnClickWithSound(() => Display(!users.Object.Active));
}
