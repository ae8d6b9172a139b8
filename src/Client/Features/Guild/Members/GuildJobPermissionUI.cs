using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>Which job has which rights.</summary>
[GuildForm]
public sealed class GuildJobPermissionUI : UIPopup
{
    public Button btnClose;
    public ListPoolComponent permissions;
}

/// <summary>Lists the rights, once.</summary>
public sealed class GuildJobPermissionUIMediator : UIBaseMediator<GuildJobPermissionUI>
{
    public override void OnRegister()
    {
        View.btnClose.OnClickWithSound(View.CloseUI);
        View.permissions.Fill(TableManager.GetGuildPermissions().Values,
            (GuildJobPermissionItem row, Tab_GuildPermissions right) => row.Init(right));
    }
}

/// <summary>A right, with a tick for each job that has it; the leader's comes first.</summary>
public sealed class GuildJobPermissionItem : Component
{
    public Text permissionDesTxt;
    public List<SceneObject> tagObjs;

    public void Init(Tab_GuildPermissions right)
    {
        permissionDesTxt.Value = I18N.T(right.PermissionsName);
        foreach (var (tick, holds) in tagObjs.Zip([right.Class4, right.Class3, right.Class2, right.Class1]))
            tick.Active = holds == 1;
    }
}
