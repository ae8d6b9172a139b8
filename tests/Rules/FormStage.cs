/*
 * Packs the repository's content, starts a headless host on it and puts up the interface canvas,
 * so that a test can open forms without a server. A test builds one stage, calls LoadTables if its
 * forms read table data, adds plain forms with AddForm, and moves time on with Frame or Until.
 * Templates, the UI manager and the facade are reached statically, so a stage is disposed before
 * the next one is built.
 */
using OrvEngine;
using OrvGame;
using OrvPacker;

namespace OrvTests;

/// <summary>The interface of the main screens with the game's own templates, but without a server and its screens.</summary>
sealed class FormStage : IDisposable
{
    readonly string mData = Directory.CreateTempSubdirectory("dunmarch-forms-").FullName;
    readonly HeadlessHost mHost;

    public FormStage(ISoundOutput? sound = null)
    {
        var packed = Path.Combine(AppContext.BaseDirectory, "packed");
        Packer.Pack(Packer.FindRepository(AppContext.BaseDirectory), packed);
        // The host reads the folder packed just above, and the canvas below can be found only once
        // the templates are loaded from this host's content.
        mHost = new(new() { ContentFolder = packed, DataFolder = mData, Seed = 1 }, sound);
        Templates.AddTypes(typeof(UIManager).Assembly);
        Templates.Load(mHost.Content);
        LocalizationText.ServeTemplates();
        UIManager.Instance.canvasTrans = Templates.Find(Res.PREFAB_UI_CANVAS)!.Instantiate().Rect;
        ApplicationFacade.Instance.RegisterMediator(new ConfirmationMediator());
    }

    /// <summary>A form without a picture; the manager knows it by "OrvTests." and this name.</summary>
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

    public void LoadTables() => TableManager.LoadTablePackagedAsset(ContentVersionManager.Instance.LoadTables(0));

    public bool Until(Func<bool> condition, double seconds = 10) => mHost.RunUntil(condition, seconds);

    public void Frame() => mHost.Frame();

    public void Dispose()
    {
        GameBoot.Stop();
        mHost.Dispose();
        // Deleted last, because the host was given this folder for its data.
        Directory.Delete(mData, recursive: true);
    }

    sealed class PlainForm : UIBase;
}
