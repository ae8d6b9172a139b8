/*
 * Holds the console's general commands and the helpers that the other commands share.
 * DebugConsole.Run has a typed line parsed into a method and its values, and calls it. A command
 * checks its values with Require, whose exception comes back to the console as the answer, and
 * then acts through the game's singletons, a notification or GameMaster. Restart, which
 * SetLanguage uses as well, merely sends RESTART_GAME.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>The commands of the debug console that belong to no feature. Here: the console, time, and the program.</summary>
public static partial class ConsoleCommand
{
    const long SoonMilliseconds = 10_000;

    // Addresses of a chain that exists only on developers' machines.
    const string Recipient = "0x00000000000000000000000000000000000d0001";
    const string FirstToken = "0x00000000000000000000000000000000000d0002";
    const string SecondToken = "0x00000000000000000000000000000000000d0003";

    static PlayerProxy Player => PlayerProxy.Instance;

    [DebugCommand("help", "Lists the commands, or those that mention a word")]
    public static void Help(string word = "")
    {
        // The search covers the usage as well as the help, so the name of a parameter works too:
        // "help itemId" finds ai and di.
        var lines = DebugCommand.All.Select(command => $"{command.Usage}  -  {command.Mark.Help}")
            .Where(line => line.Contains(word, StringComparison.OrdinalIgnoreCase)).ToList();
        Require(lines.Count > 0, $"No command mentions \"{word}\".");
        lines.ForEach(DebugConsole.Print);
    }

    [DebugCommand("hidecon", "Hides the console's button and the log until the next restart", Chinese = "hide console")]
    public static void HideConsole()
    {
        Global.CloseReporter();
        DebugConsole.Current?.consoleBtn.Object.Active = false;
    }

    [DebugCommand("open", "Shows a form, named by its class", ClosesConsole = true)]
    public static void Open(string form)
    {
        // The help desk opens by a call of its own with the player's data, so it is caught before
        // the search for a form.
        if (form.Equals(nameof(HelpDesk), StringComparison.OrdinalIgnoreCase))
        {
            var player = PlayerProxy.Instance;
            HelpDesk.Instance.ShowConversation(player.UserId, player.CurrentLevel.Value, player.createTime, player.dayAge);
            return;
        }
        // The lookup ignores case and stays in this namespace, so the class name alone is enough.
        // A class that is no form, or has no template, is refused like an unknown name.
        var type = typeof(UIBase).Assembly.GetType($"{nameof(OrvGame)}.{form}", throwOnError: false, ignoreCase: true);
        if (type == null || !type.IsSubclassOf(typeof(UIBase)) || Templates.OfView(type.Name) == null)
            throw new WrongCommandException($"There is no form {form}.");
        Require(!NeedsData(type), $"{type.Name} shows what the game gives it, and can't be opened without.");
        UIManager.Instance.ShowUI(type.FullName!);
    }

    /// <summary>
    /// SkipTime has the same name; the number of arguments decides. "skip" alone comes here, "skip
    /// 30" moves the clock.
    /// </summary>
    [DebugCommand("skip", "Skips the tutorial", Chinese = "跳过新手引导")]
    public static void SkipGuide()
    {
        ConfigParam.Instance.guideSwitch = false;
        GuideManager.Instance.JumpAllGuide();
    }

    // The server ends the connection, and the new login sets the client's clock.
    [DebugCommand("skip", "Moves the server's clock forward for good, and connects anew")]
    public static void SkipTime(int minutes)
    {
        Require(minutes > 0, "The clock only goes forward.");
        GameMaster.Send("skip", [minutes]);
    }

    [DebugCommand("timescale", "Sets the speed of the game; 1 is the usual", Chinese = "修改时间速度")]
    public static void SetTimeScale(float scale)
    {
        // 0 is allowed and makes time stand still. Infinity and NaN do not get this far, because
        // the parser refuses them.
        Require(scale >= 0, "Time does not run backwards.");
        ConfigParam.Instance.timeScale.OnNext(scale);
    }

    /// <summary>
    /// The argument is accepted and ignored. Only the client's time stamp moves; the server is not
    /// told.
    /// </summary>
    [DebugCommand("newdaysoon", "The client's day ends in ten seconds", Chinese = "设置为还有10秒跨天")]
    public static void NewDaySoon(float unused = 0) => Player.NextDayTimeStamp = Player.GetTimeStamp() + SoonMilliseconds;

    [DebugCommand("restart", "Starts the game anew", Chinese = "重启游戏")]
    public static void Restart() => Notify(Commands.RESTART_GAME);

    [DebugCommand("disconnect", "Closes the connection", Chinese = "断网")]
    public static void Disconnect() => NetworkConnectionManager.Instance.CloseWebSocket();

    [DebugCommand("lang", "Switches the language and restarts", Chinese = "切换多语言")]
    public static void SetLanguage(Language language)
    {
        Require(language != Language.None, "None is no language.");
        // The choice has to be saved before the restart, which would otherwise begin with the old
        // language.
        I18N.Instance.SaveLocalLanguage(language);
        Restart();
    }

    /// <summary>
    /// This reads the save, not the language in use, and prints None if nothing has been saved.
    /// </summary>
    [DebugCommand("plang", "Shows the saved language", Chinese = "当前多语言")]
    public static void PrintLanguage() => DebugConsole.Print($"{GameHost.Current.Save.Get(I18N.KEY, Language.None)}");

    [DebugCommand("showAdView", "Plays the practice video", Chinese = "打开ad view", ClosesConsole = true)]
    [DebugCommand("ad-debug", "The same as showAdView", ClosesConsole = true)]
    public static void ShowAdView() => GameAdManager.Instance.ShowRewardedVideoAds(GameAdManager.RvAdsPlacementType.None,
        () => DebugConsole.Print("The video was watched to its end."));

    [DebugCommand("st", "Has no effect", Chinese = "签名交易")]
    [DebugCommand("sg", "Has no effect", Chinese = "sign")]
    [DebugCommand("sd", "Has no effect", Chinese = "签名交易")]
    public static void Sign() => DebugConsole.Print("Nothing is signed here.");

    /// <summary>
    /// Both links ask for the same amount, since 0.1e18 is 1 followed by 17 zeros; the two differ
    /// in the token and in how the number is written.
    /// </summary>
    [DebugCommand("s1", "Shows a payment link with its amount in full", Chinese = "签名交易")]
    public static void ShowFirstLink() => ShowPaymentLink(FirstToken, "100000000000000000");

    [DebugCommand("s2", "Shows a payment link with its amount as a power of ten", Chinese = "签名交易")]
    public static void ShowSecondLink() => ShowPaymentLink(SecondToken, "0.1e18");

    [DebugCommand("sendNotification", "Sends a notification without a body")]
    public static void SendNotification(string notificationName) => Notify(notificationName);

    /// <summary>Ends the command with this answer unless all is well.</summary>
    public static void Require(bool isWell, string otherwise)
    {
        // Throwing undoes nothing, so a check belongs before the first change that a command
        // makes.
        if (!isWell) throw new WrongCommandException(otherwise);
    }

    /// <summary>
    /// Tells whether a form depends on data from its caller. It does if it or a class between it
    /// and UIBase overrides SetData, or if its mediator descends from the UIBaseMediator with two
    /// type parameters.
    /// </summary>
    static bool NeedsData(Type form)
    {
        if (form.GetMethod(nameof(UIBase.SetData))!.DeclaringType != typeof(UIBase)) return true;
        // The mediator is found by name, the form's full name plus "Mediator", and its base
        // classes are climbed until none is left. A form without such a class skips the loop.
        for (var type = form.Assembly.GetType(form.FullName + "Mediator"); type != null; type = type.BaseType)
            if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(UIBaseMediator<,>)) return true;
        return false;
    }

    /// <summary>
    /// The amount is a string because it goes into the link exactly as written; a number would lose
    /// the difference between the two notations.
    /// </summary>
    static void ShowPaymentLink(string token, string amount) =>
        DebugConsole.Print($"pay:{token}@31337/transfer?address={Recipient}&uint256={amount}");
}
