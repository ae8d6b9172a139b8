using OrvEngine;

namespace OrvGame;

/// <summary>Leads to the requests, the terms of entry and the log, and out of the guild.</summary>
[GuildForm]
public sealed class GuildSettingUI : UIPopup
{
    const float AroundRows = 192;

    public Button btnClose, btnVerify, btnEditor, btnExit, btnLog;
    public SceneObject panel, rows;

    /// <summary>The panel is as high as the rows that are left.</summary>
    public void Offer(bool requests, bool editor)
    {
        btnVerify.ShowWithFrame(requests);
        btnEditor.ShowWithFrame(editor);
        Layout.Rebuild(rows);
        panel.Rect.Height = rows.Rect.Height + AroundRows;
    }
}
