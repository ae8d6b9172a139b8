using OrvEngine;

namespace OrvTour;

/// <summary>The forms on the screen, by what is needed to open them again. The last one lies in front.</summary>
/// <param name="Page">The page of the bar below; none while the bar is hidden.</param>
sealed record OpenForms(List<(string Name, object? Data)> Forms, MainChromeTap Page)
{
    /// <summary>Those that are open now. The screen of a battle is none of them: a battle can't be begun anew.</summary>
    public static OpenForms Now => new(
    [
        .. Scenes.FindAll<UIBase>()
            .Where(form => UIManager.Instance.GetShowUIBase(form.GetClassName()) == form && form is not MainBattleUI)
            .OrderBy(form => form.GetCurrentRenderSorting()).Select(form => (form.GetClassName(), form.uiData)),
    ], UIManager.Instance.IsMainChromeShow() ? MainContainer.Instance.CurrentTap : MainChromeTap.None);

    public bool AreShown => Forms.TrueForAll(form => UIManager.Instance.IsUIShown(form.Name));

    /// <summary>Nothing else lies over them.</summary>
    public bool AreInFront => Forms.Count == 0 || UIManager.Instance.CurrentStackTop.Name == Forms[^1].Name;

    /// <summary>Opens those that are not open yet.</summary>
    public void Show()
    {
        if (Page != MainChromeTap.None && !UIManager.Instance.IsUIShown(Forms[0].Name))
            MainContainer.Instance.ShowMainContainer(Page);
        foreach (var (name, data) in Forms)
            if (!UIManager.Instance.IsUIShown(name)) UIManager.Instance.ShowUI(name, data);
    }
}
