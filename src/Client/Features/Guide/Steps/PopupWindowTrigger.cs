namespace OrvGame;

/// <summary>Opens the popup that the row names, which ends the step itself.</summary>
public class PopupWindowTrigger : AbstractTrigger
{
    public override bool IsStuck => !UIManager.Instance.IsUIShown(PopupName);

    string PopupName => GuideHelper.GetCompleteClassName(Entity.relateComponentPath);

    protected override bool Show(UIBase curUI) => UIManager.Instance.ShowUI(PopupName) != null;
}
