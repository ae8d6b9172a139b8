using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>The guild's leader, its members by job, and a small editor beside the one who was tapped.</summary>
[GuildForm]
public sealed class GuildUsersUI : UIPopup
{
    // In world units: across from the middle, away from the member's column, and up from the member.
    const float EditorAside = 1, EditorAbove = .7f;

    public Button closeBtn, tipsBtn;
    public GuildUserItem presidentUserItem;
    public ScrollView memberScroll;
    public GuildUsersTitleLineItem managerTitleLine, eliteTitleLine, memberTitleLine;

    public Transform userEditorTrans;
    public Text editorNameTxt;
    public Button adjustBtn, removeBtn, cornerBtn, manageBtn, eliteBtn, memberBtn, closeEditorBtn;

    public (int Job, GuildUsersTitleLineItem Group, Button Appoint)[] Jobs =>
    [
        (GuildJob.Manager, managerTitleLine, manageBtn), (GuildJob.Elite, eliteTitleLine, eliteBtn),
        (GuildJob.Member, memberTitleLine, memberBtn),
    ];

    public void PlaceEditor(string name, Vector3 member)
    {
        editorNameTxt.Value = name;
        userEditorTrans.Position = new(member.X < 0 ? EditorAside : -EditorAside, member.Y + EditorAbove, member.Z);
    }

    /// <summary>With these buttons; without any it is hidden.</summary>
    public void ShowEditor(params IEnumerable<Button> offered)
    {
        userEditorTrans.Object.Active = closeEditorBtn.Object.Active = offered.Any();
        foreach (var button in new[] { adjustBtn, removeBtn, cornerBtn, manageBtn, eliteBtn, memberBtn })
            button.ShowWithFrame(offered.Contains(button));
    }
}
