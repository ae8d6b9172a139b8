using OrvEngine;

namespace OrvGame;

/// <summary>The prototype of a campaign: islands with enemies, and boats to send. Only the console opens it.</summary>
public sealed class SandboxWarrarePanel : UIBase
{
    public Button backBtn;
    public RectTransform bottomArea, pointList;
    public SceneObject topObj;
    public WarrareBoatListCtrl boatListCtrl;

    protected override void OnCreated() => currentUIType.lucenyType = UIFormLucenyType.ImPenetrable;
}

/// <summary>The place for what is to be told of an enemy of the sandbox.</summary>
public sealed class SandboxWarrareEnemyUI : UIPopup;

/// <summary>The enemy's popup has no controls.</summary>
public sealed class SandboxWarrareEnemyUIMediator : UIBaseMediator<SandboxWarrareEnemyUI>;
