using OrvEngine;

namespace OrvGame;

/// <summary>The developers' console with its button. It lies above all forms and stays off their stack.</summary>
public sealed class DebugConsole : Component
{
    const int MostLetters = 60;

    public Button consoleBtn, closeBtn, helpBtn, earlierBtn, laterBtn, runBtn;
    public SingleToggleButton consoleTab, logTab;
    public SceneObject panel;
    public InputField input;
    public LoopList lines;

    readonly List<string> mHistory = [];
    ConsoleLines? mShown;
    int mShownVersion, mPlaceInHistory;

    /// <summary>Null unless the game was started for developers.</summary>
    public static DebugConsole? Current => Scenes.Find<DebugConsole>();

    /// <summary>The player is logged in and has left the loading screen.</summary>
    public static bool IsReady => Current != null && ApplicationFacade.Instance.State != GlobalState.Loading
        && NetworkConnectionManager.Instance.UserLogined;

    /// <summary>What was typed, and the answers.</summary>
    public ConsoleLines Output { get; } = new();

    /// <summary>Makes the console on the canvas of the main screens.</summary>
    public static void Create(Transform canvas)
    {
        var console = Templates.OfView(nameof(DebugConsole))!.Instantiate(canvas).GetComponent<DebugConsole>()!;
        console.Object.AddComponent<DebugInfo>();
        console.Close();
        console.Output.Add("info", "Type a command, or \"help\".");
    }

    /// <summary>Writes an answer into the console.</summary>
    public static void Print(string text) => Current?.Output.Add("info", text);

    public static void PrintProblem(string text) => Current?.Output.Add("error", text);

    /// <summary>Runs a line as if it had been typed. The answer is what is wrong with it, or nothing.</summary>
    public string? Run(string line)
    {
        Output.Add("typed", $"> {line}");
        try
        {
            var (command, values) = DebugCommand.Parse(line);
            command.Run(values);
            if (command.Mark.ClosesConsole) Close();
            return null;
        }
        catch (Exception fault)
        {
            // Commands reach where no screen leads; what breaks there must not end the game.
            if (fault is not WrongCommandException) Log.Error(fault);
            Output.Add("error", fault.Message);
            return fault.Message;
        }
    }

    protected override void OnCreated()
    {
        input.Max = MostLetters;
        consoleBtn.OnClickWithSound(Open);
        closeBtn.OnClickWithSound(Close);
        consoleTab.button.OnClickWithSound(() => Show(Output));
        logTab.button.OnClickWithSound(() => Show(Global.Reporter));
        helpBtn.OnClickWithSound(() => Enter("help"));
        earlierBtn.OnClickWithSound(() => Recall(-1));
        laterBtn.OnClickWithSound(() => Recall(+1));
        runBtn.OnClickWithSound(Submit);
    }

    protected override void OnUpdate()
    {
        if (!panel.Active || mShown == null) return;
        if (Input.Released("Return") || Input.Released("Keypad Enter")) Submit();
        if (Input.Released("Up")) Recall(-1);
        if (Input.Released("Down")) Recall(+1);
        if (panel.Active && mShown.Version != mShownVersion) Show(mShown);
    }

    void Open()
    {
        panel.Active = true;
        Show(Output);
        input.Focus();
    }

    void Close() => panel.Active = false;

    void Submit()
    {
        var line = input.Value.Trim();
        input.Value = "";
        input.Focus();
        if (line == "") return;
        mHistory.Remove(line);
        mHistory.Add(line);
        mPlaceInHistory = mHistory.Count;
        Enter(line);
    }

    void Enter(string line)
    {
        Show(Output);
        Run(line);
    }

    // One step past the latest line is the empty one.
    void Recall(int step)
    {
        mPlaceInHistory = Math.Clamp(mPlaceInHistory + step, 0, mHistory.Count);
        input.Value = mHistory.ElementAtOrDefault(mPlaceInHistory) ?? "";
        input.Focus();
    }

    void Show(ConsoleLines? shown)
    {
        mShown = shown ?? Output;
        mShownVersion = mShown.Version;
        consoleTab.Refresh(unlocked: true, selected: mShown == Output);
        logTab.Refresh(unlocked: Global.Reporter != null, selected: mShown != Output);

        // The list grows upwards from the input line, so the latest comes first.
        var latestFirst = mShown.ToList();
        latestFirst.Reverse();
        lines.Fill(latestFirst, (ConsoleRow row, ConsoleLine line) => row.Show(line));
    }
}
