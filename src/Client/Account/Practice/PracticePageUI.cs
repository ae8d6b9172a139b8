using OrvEngine;
using R3;

namespace OrvGame;

/// <summary>
/// The one face of all practice services. It stands for another program, so it lies over everything, loading screen and
/// dialogs included, and the game is paused while it is open.
/// </summary>
public sealed class PracticePageUI : Component
{
    // Above the confirmations, from which links are opened too.
    const int SortingOrder = 920;

    // Canvas units around the text, and around the column of everything.
    const float TextMargin = 40, PanelMargin = 186;

    public RectTransform panel, paper;
    public LayoutGroup column;
    public Text title, text, problem;
    public InputField input;
    public List<Button> choice;
    public List<Text> label;
    public Button closeBtn;

    PracticePage? mPage;

    static PracticePageUI? Shown => Scenes.Find<PracticePageUI>();

    IReadOnlyList<PracticeButton> Buttons => mPage!.Buttons.Count > 0 ? mPage.Buttons : [new(I18N.T("practice_back"), Dismiss)];

    public static void Show(PracticePage page) => (Shown ?? Open()).Fill(page);

    public static void Close()
    {
        if (Shown is not { } shown) return;
        shown.Object.Active = false;
        shown.Object.Destroy();
        GameHost.Current.Interrupt(false);
        shown.mPage?.Closed?.Invoke();
    }

    /// <summary>Says what has gone wrong: on the page, or as a toast when none is open.</summary>
    public static void ShowProblem(string textKey)
    {
        if (Shown is not { } shown) Toast(textKey);
        else shown.SetProblem(I18N.T(textKey));
    }

    protected override void OnCreated()
    {
        closeBtn.OnClickWithSound(() => Press(new("", Dismiss)));
        foreach (var (i, button) in choice.Index()) button.OnClickWithSound(() => Press(Buttons[i]));
        input.Submitted.Subscribe(_ => choice[0].Click()).AddTo(this);
    }

    // A restart takes the page away without closing it.
    protected override void OnDestroyed()
    {
        if (GameHost.Exists && Shown == null) GameHost.Current.ForgetInterruption();
    }

    static PracticePageUI Open()
    {
        var made = Templates.OfView(nameof(PracticePageUI))!.Instantiate();
        made.GetOrAddComponent<Canvas>().SortingOrder = SortingOrder;
        Scenes.Keep(made);
        GameHost.Current.Interrupt(true);
        return made.GetComponent<PracticePageUI>()!;
    }

    void Fill(PracticePage page)
    {
        PointerEvents.ForgetClicked();
        mPage = page;
        (title.Value, text.Value) = (page.Title, page.Text);
        text.Markup = false;
        paper.Height = text.SizeWithin(text.Rect.Width).Y + 2 * TextMargin;
        input.Object.Active = page.Input != null;
        if (page.Input is { } line)
        {
            (input.Hint.Value, input.Max, input.Secret, input.Value) = (line.Hint, line.MostLetters, line.Secret, "");
            input.Focus();
        }
        foreach (var (i, button) in choice.Index())
        {
            var shown = Buttons.ElementAtOrDefault(i);
            button.ShowWithFrame(shown != null);
            (button.Interactable, label[i].Value) = (shown?.Enabled ?? false, shown?.Label ?? "");
        }
        SetProblem("");
    }

    void SetProblem(string words)
    {
        (problem.Value, problem.Object.Active) = (words, words != "");
        column.Arrange();
        panel.Height = column.Object.Rect.Height + PanelMargin;
    }

    void Press(PracticeButton button)
    {
        if (PracticeService.Instance.IsBusy) return;
        var pressedOn = mPage;
        SetProblem("");
        button.Press(input.Value);
        if (!button.Stays && ReferenceEquals(mPage, pressedOn)) Close();
    }

    void Dismiss() => mPage?.Dismissed?.Invoke();
}
