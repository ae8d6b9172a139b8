using OrvEngine;

namespace OrvTests;

/// <summary>The client with its templates and the canvas of its main screens, still without a server.</summary>
sealed class FormStage : ClientStage
{
    public FormStage()
    {
        GameTemplates.Load(GameHost.Current.Content);
        LocalizationText.ServeTemplates();
        UIManager.Instance.canvasTrans = Templates.Find(Res.PREFAB_UI_CANVAS)!.Instantiate().Rect;
        ApplicationFacade.Instance.RegisterMediator(new ConfirmationMediator());
    }

    /// <summary>A form without a picture; the manager knows it by "OrvGame." and this name.</summary>
    public static void AddForm(string name, UIFormType type, UIFormLucenyType mask = UIFormLucenyType.ImPenetrable,
        bool needCoinWindow = false) =>
        Templates.Add("Prefabs/UI/" + name, () =>
        {
            var made = new SceneObject(name, flat: true);
            var form = made.AddComponent<PlainForm>();
            (form.currentUIType.type, form.currentUIType.lucenyType) = (type, mask);
            form.needCoinWindow = needCoinWindow;
            return made;
        });

    sealed class PlainForm : UIBase;
}
