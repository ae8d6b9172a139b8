using OrvEngine;

namespace OrvTour;

/// <summary>Leaves the screen that a player has come to, and comes back to the same forms, or to ones made anew.</summary>
sealed class ScreenVisit(Playthrough game, Way way)
{
    const double LongestUnrest = 15;
    const int MostInTheWay = 8;

    // Nothing here needs smooth motion.
    const float LongFrame = .15f;

    /// <summary>Closes everything as a player does, and opens it again.</summary>
    public void OpenAgain()
    {
        var forms = OpenForms.Now;
        Leave();
        // A list may stay where the player has left it, but the way begins at its top.
        foreach (var view in Scenes.FindAll<ScrollView>(inactive: true)) view.At = default;
        if (!way.TakeAgain(game, forms, Wait)) Return(forms);
    }

    /// <summary>The same with forms that nobody has opened yet. False when the way no longer leads to the screen.</summary>
    public bool OpenAnew()
    {
        var forms = OpenForms.Now;
        var scrolled = Scenes.FindAll<ScrollView>().ToLookup(view => Inspection.PathOf(view.Transform), view => view.At);
        Leave();
        Forget();
        if (!way.TakeAgain(game, forms, Wait) || !ClearTheView(forms)) return false;
        Settled();
        foreach (var views in Scenes.FindAll<ScrollView>().GroupBy(view => Inspection.PathOf(view.Transform)))
            foreach (var (view, at) in views.Zip(scrolled[views.Key])) view.At = view.Limit(at);
        return true;
    }

    /// <summary>Comes back to forms that have been open. Where the way is closed, they are just opened from now on.</summary>
    public void Return(OpenForms forms)
    {
        Leave();
        Forget();
        if (way.TakeAgain(game, forms, Wait)) return;
        Leave();
        way.Shorten(forms);
        way.TakeAgain(game, forms, Wait);
    }

    /// <summary>Puts away, as a player does, what has come up over these forms. False when that does not help.</summary>
    public bool ClearTheView(OpenForms forms)
    {
        PracticePageUI.Close();
        // The way here opens forms, and the console is none.
        if (DebugConsole.Current is { panel.Active: true } console) console.closeBtn.Click();
        for (var count = 0; count < MostInTheWay; count++)
        {
            if (!game.Shows<ConfirmationUI>() && (forms.AreInFront || !forms.AreShown)) return true;
            if (count % 2 == 0 || !Hands.Press("rightBtn")) game.Key("Escape");
            Wait(1);
        }
        return false;
    }

    /// <summary>What the screen shows when nothing changes any more.</summary>
    public Snapshot Settled()
    {
        var last = Look();
        for (var end = Time.RealNow + LongestUnrest; Time.RealNow < end;)
        {
            var next = Look();
            if (next.DifferencesFrom(last).Count == 0) break;
            last = next;
        }
        return last;

        Snapshot Look()
        {
            Wait(.5);
            // At the same moment all countdowns show the same.
            PlayerProxy.Instance.SetServerTime(game.Clock.Now.AddSeconds(30).ToUnixTimeMilliseconds());
            Wait(GameHost.FrameSeconds);
            return new();
        }
    }

    /// <summary>Lets so many seconds of the game go by.</summary>
    public void Wait(double seconds)
    {
        for (var end = Time.RealNow + seconds; Time.RealNow < end;)
        {
            Frames.Run(LongFrame);
            game.Play(GameHost.FrameSeconds); // one that waits for answers
        }
    }

    void Leave()
    {
        PracticePageUI.Close();
        foreach (var (name, _) in Enumerable.Reverse(OpenForms.Now.Forms))
        {
            if (Front?.currentUIType.type == UIFormType.Fixed)
            {
                MainContainer.Instance.ShowMainContainer(MainChromeTap.Home);
                return;
            }
            if (UIManager.Instance.CurrentStackTop.Name == name) game.Key("Escape");
            Wait(1);
            if (UIManager.Instance.CurrentStackTop.Name == name) UIManager.Instance.CloseUI(name);
        }
    }

    static void Forget()
    {
        foreach (var form in Scenes.FindAll<UIBase>(inactive: true).ToArray())
            if (form is not MainBattleUI) UIManager.Instance.Forget(form.GetClassName());
    }
}
