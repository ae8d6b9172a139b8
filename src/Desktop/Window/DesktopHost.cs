using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;
using OrvEngine;
using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace OrvDesktop;

/// <summary>Runs the game in a window: with real frames, mouse, fingers and keys.</summary>
sealed unsafe class DesktopHost : GameHost
{
    public const string Title = "Dunmarch";

    const ulong Second = 1_000_000_000;
    const float LongestFrame = 0.1f;
    const SDL_WindowFlags Unseen = SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_OCCLUDED;
    const SDL_Keymod CommandKeys = SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI; // held with A, C, V, X

    readonly Rumble mRumble = new();
    readonly HeapTidier mHeap = new();
    readonly bool mOffscreen;
    readonly Dictionary<SDL_FingerID, int> mFingers = [];
    readonly WindowMemory? mMemory;
    SDL_Window* mWindow;
    SDL_GLContextState* mContext;
    OpenGlRenderer? mRenderer;
    ISoundOutput mSound = new Silence();
    ITextTarget? mTypedInto;
    string mComposed = "", mLost = "";
    string? mForgotten;
    bool mShown, mPressed, mMissedRelease;

    /// <summary>Opens the window; throws a <see cref="StartException"/> where that is not possible.</summary>
    /// <param name="remembersPlace">The window opens where it was left, and else fits the screen.</param>
    /// <param name="meanwhile">Begins work that goes on while the window opens, and is waited for.</param>
    public DesktopHost(HostOptions options, bool offscreen, bool remembersPlace = false, Func<Task>? meanwhile = null)
        : base(options)
    {
        mOffscreen = offscreen;
        mMemory = remembersPlace ? new(DataFolder) : null;
        try
        {
            var work = meanwhile?.Invoke();
            Open(options.WindowSize);
            work?.GetAwaiter().GetResult();
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    /// <summary>Lets a benchmark choose which frames of fixed length are drawn.</summary>
    public Func<bool>? DrawsFrame { get; init; }

    public override ISoundOutput Sound => mSound;

    public override bool Draws => true;

    public override float Battery
    {
        get
        {
            int percent;
            SDL_GetPowerInfo(null, &percent);
            return percent < 0 ? -1 : percent / 100f;
        }
    }

    /// <summary>Plays until the game or its window is closed.</summary>
    public void Run()
    {
        // Whoever ends the program from outside gets the same end as one who closes the window.
        using var ended = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        using var hungUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, End);
        Linux.ScreenIsGone = () =>
        {
            mMemory?.Remember(mWindow);
            TakeLeave();
        };
        var before = SDL_GetTicksNS();
        // The ticks stand still while the machine sleeps.
        var dateBefore = DeviceClock.UtcNow;
        while (!Quitting)
        {
            ReadEvents();
            var (now, date) = (SDL_GetTicksNS(), DeviceClock.UtcNow);
            var passed = Math.Max(0, (date - dateBefore).TotalSeconds);
            Frames.Run(MathF.Min((now - before) / (float)Second, LongestFrame), passed);
            (before, dateBefore) = (now, date);
            if (mShown && (SDL_GetWindowFlags(mWindow) & Unseen) != 0) Rest();
            else DrawInPace(now);
        }
        Linux.ScreenIsGone = null;
        mMemory?.Remember(mWindow);
    }

    public override void Frame()
    {
        ReadEvents();
        RunFixedFrame();
        DrawCalls.Reset();
        if (DrawsFrame?.Invoke() ?? !mOffscreen)
        {
            Draw();
            mRenderer!.Finish();
        }
        // Where nobody watches, the window is drawn only for pictures, and those need what the cameras have seen.
        else mRenderer!.DrawTargets(onlyNew: DrawsFrame != null);
    }

    /// <summary>Runs and draws a frame, waits until its picture is whole, and answers what that took.</summary>
    public FrameCost MeasureFrame()
    {
        var (begun, worked) = (Stopwatch.GetTimestamp(), WorkClock.Milliseconds);
        RunFixedFrame();
        mRenderer!.Draw();
        worked = WorkClock.Milliseconds - worked;
        SDL_GL_SwapWindow(mWindow);
        mRenderer.Finish();
        var whole = Stopwatch.GetElapsedTime(begun).TotalMilliseconds;
        return new(whole, worked - DrawCalls.Milliseconds, DrawCalls.Milliseconds, DrawCalls.Count);
    }

    public void Resize(int width, int height)
    {
        SDL_SetWindowSize(mWindow, width, height);
        SDL_SyncWindow(mWindow);
        ReadSize();
    }

    public override void SavePicture(string path) => mRenderer!.SavePicture(path);

    public override void Vibrate(TimeSpan time) => mRumble.Play(time);

    public override void ForgetComposed(string typed)
    {
        SDL_StopTextInput(mWindow);
        (mTypedInto, mForgotten, mComposed) = (null, typed, "");
    }

    /// <summary>
    /// SDL misses the release of a button that was down when the window was left, and takes the next press for the old one.
    /// </summary>
    public void HearPress(SDL_MouseButtonFlags held)
    {
        if (!mPressed) return;
        if ((held & SDL_MouseButtonFlags.SDL_BUTTON_LMASK) == 0) mMissedRelease = true;
        else if (mMissedRelease && SDL_GetMouseFocus() == mWindow)
        {
            mMissedRelease = false;
            float x, y;
            SDL_GetMouseState(&x, &y);
            Input.FeedDown(0, MouseAt(x, y));
        }
    }

    public override void Dispose()
    {
        base.Dispose();
        mRumble.Dispose();
        (mSound as IDisposable)?.Dispose();
        mRenderer?.Dispose();
        if (mContext != null) SDL_GL_DestroyContext(mContext);
        if (mWindow != null) SDL_DestroyWindow(mWindow);
        SDL_Quit();
    }

    void Open(Vector2 size)
    {
        if (mOffscreen) SDL_SetHintWithPriority(SDL_HINT_VIDEO_DRIVER, "offscreen"u8, SDL_HintPriority.SDL_HINT_OVERRIDE);
        else if (OperatingSystem.IsLinux())
        {
            // Wayland does not tell that the window was minimised, and a fight would go on unseen.
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11,wayland,kmsdrm"u8);
            // The older way to OpenGL on X11 ends the program where there is no driver.
            SDL_SetHint(SDL_HINT_VIDEO_FORCE_EGL, "1"u8);
        }
        // Left alone, the game would keep the screen lit until the battery is empty.
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1"u8);
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition"u8);
        // The click that brings the window to the front also presses what it hits.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) throw new StartException($"No screen was found ({SDL_GetError()}).");
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 24);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        var flags = SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE |
            SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        if (!mOffscreen) flags |= SDL_WindowFlags.SDL_WINDOW_HIDDEN;
        mWindow = SDL_CreateWindow(Title, (int)size.X, (int)size.Y, flags);
        // An X11 screen of 30 bits has OpenGL's usual colours only in windows that let what is behind them shine through.
        if (mWindow == null) Create(colour: 10, flags);
        // One of 16 bits has enough colours only in such windows.
        if (mWindow == null) Create(colour: 8, flags | SDL_WindowFlags.SDL_WINDOW_TRANSPARENT);
        if (mWindow != null) mContext = SDL_GL_CreateContext(mWindow);
        if (mContext == null) throw new StartException($"The game needs OpenGL 3.3 ({SDL_GetError()}).");
        SDL_GL_SetSwapInterval(mOffscreen ? 0 : 1);
        mRenderer = new(GL.GetApi(name => SDL_GL_GetProcAddress(name)));
        mMemory?.Restore(mWindow, size);
        ReadSize();
        if (mOffscreen) return;
        SDL_SetWindowMinimumSize(mWindow, WindowPlace.Least.Width, WindowPlace.Least.Height);
        mSound = SdlSound.Open(Content);

        void Create(int colour, SDL_WindowFlags flags)
        {
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_RED_SIZE, colour);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_GREEN_SIZE, colour);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_BLUE_SIZE, colour);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_ALPHA_SIZE, 0);
            mWindow = SDL_CreateWindow(Title, (int)size.X, (int)size.Y, flags);
        }
    }

    void End(PosixSignalContext signal)
    {
        signal.Cancel = true;
        MainThread.Post(Quit);
    }

    void Draw()
    {
        // The window comes with the first picture, so a start that fails shows nothing but its message.
        if (!mShown && !mOffscreen) WindowIcon.Set(mWindow, Content);
        if (!mShown) mShown = SDL_ShowWindow(mWindow);
        mRenderer!.Draw();
        mHeap.Tidy();
        SDL_GL_SwapWindow(mWindow);
    }

    void DrawInPace(ulong frameBegun)
    {
        Draw();
        var (spent, shortest) = (SDL_GetTicksNS() - frameBegun, Second / (ulong)RenderSwitches.TargetFrameRate);
        if (spent < shortest) SDL_DelayPrecise(shortest - spent);
    }

    // Unseen, the game goes on in its longest frames, and draws only the pictures that are taken once.
    void Rest()
    {
        mRenderer!.DrawTargets(onlyNew: true);
        SDL_WaitEventTimeout(null, (int)(LongestFrame * 1000));
    }

    void ReadSize()
    {
        int width, height;
        // A minimised window has no size; the canvas keeps its own.
        if (SDL_GetWindowSizeInPixels(mWindow, &width, &height) && width > 0 && height > 0) Screen.Size = new(width, height);
        SDL_Rect safe;
        if (!SDL_GetWindowSize(mWindow, &width, &height) || !SDL_GetWindowSafeArea(mWindow, &safe)) return;
        var density = SDL_GetWindowPixelDensity(mWindow);
        Screen.Unsafe = new(safe.x * density, safe.y * density,
            (width - safe.x - safe.w) * density, (height - safe.y - safe.h) * density);
    }

    void ReadEvents()
    {
        WorkClock.BeginFrame();
        ShowTyping();
        SDL_Event told;
        while (SDL_PollEvent(&told)) Read(told);
        HearPress(mPressed ? SDL_GetGlobalMouseState(null, null) : 0);
    }

    void Read(in SDL_Event told)
    {
        switch (told.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
                Quit();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED or SDL_EventType.SDL_EVENT_WINDOW_SAFE_AREA_CHANGED:
                ReadSize();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                (mSound as SdlSound)?.Hush(true);
                Pause(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED:
                (mSound as SdlSound)?.Hush(false);
                Pause(false);
                break;
            case SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED when mSound is Silence && !told.adevice.recording:
                mSound = SdlSound.Open(Content);
                (mSound as SdlSound)?.Hush((SDL_GetWindowFlags(mWindow) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION when told.motion.which != SDL_TOUCH_MOUSEID:
                Input.FeedMove(0, MouseAt(told.motion.x, told.motion.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when IsLeft(told.button):
                mPressed = true;
                TakeHiddenWord();
                Input.FeedDown(0, MouseAt(told.button.x, told.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when IsLeft(told.button):
                mPressed = mMissedRelease = false;
                Input.FeedUp(0, MouseAt(told.button.x, told.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                Input.FeedWheel(told.wheel.y);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                TakeHiddenWord();
                Input.FeedDown(Pointer(told.tfinger.fingerID), FingerAt(told.tfinger));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                Input.FeedMove(Pointer(told.tfinger.fingerID), FingerAt(told.tfinger));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_UP or SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                // The system has taken the finger for a gesture of its own.
                if (told.Type == SDL_EventType.SDL_EVENT_FINGER_CANCELED) Input.EndTouches();
                Input.FeedUp(Pointer(told.tfinger.fingerID), FingerAt(told.tfinger));
                mFingers.Remove(told.tfinger.fingerID);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                Input.TextTarget?.KeepComposed();
                LoseFocus();
                mMemory?.Remember(mWindow); // perhaps the game is ended without a word
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                Compose(told.edit.GetText() ?? "");
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                Type(told.text.GetText() ?? "");
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when Input.TextTarget is { } target:
                if (mLost != "") target.Type(mLost);
                mLost = "";
                Strike(target, told.key);
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP:
                mLost = "";
                Input.FeedKeyUp(SDL_GetKeyName(told.key.key) ?? "");
                break;
        }
    }

    void Compose(string text)
    {
        if (text != "") mForgotten = null;
        // What an input method hands over while Ctrl is held gets lost on its way here. It has done so if it also lets the key pass.
        mLost = text == "" && (SDL_GetModState() & SDL_Keymod.SDL_KMOD_CTRL) != 0 ? mComposed : "";
        mComposed = text;
        Input.TextTarget?.Compose(text);
    }

    // Some input methods still hand over what they have to forget.
    void Type(string text)
    {
        if (text != mForgotten) Input.TextTarget?.Type(text);
        (mForgotten, mComposed, mLost) = (null, "", "");
    }

    // On X11, fcitx5 tells the game of a word only when it is whole, and the press may leave the field before.
    void TakeHiddenWord()
    {
        const uint Typed = (uint)SDL_EventType.SDL_EVENT_TEXT_INPUT;
        if (Input.TextTarget == null || mComposed != "") return;
        var known = SDL_GetWindowProperties(mWindow);
        var display = SDL_GetPointerProperty(known, SDL_PROP_WINDOW_X11_DISPLAY_POINTER, 0);
        if (display == 0) return;
        Linux.EndWord(display, (nint)SDL_GetNumberProperty(known, SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0));
        SDL_PumpEvents();
        SDL_Event told;
        while (SDL_PeepEvents(&told, 1, SDL_EventAction.SDL_GETEVENT, Typed, Typed) > 0) Read(told);
    }

    static void Strike(ITextTarget field, in SDL_KeyboardEvent struck)
    {
        var selects = (struck.mod & SDL_Keymod.SDL_KMOD_SHIFT) != 0;
        // Windows reports the key for a third letter, such as that of a Polish "ą", as Ctrl with Alt.
        var commands = (struck.mod & CommandKeys) != 0 && (struck.mod & SDL_Keymod.SDL_KMOD_ALT) == 0;
        // On a Mac, Cmd and an arrow go to the end of the line.
        var toEnd = (struck.mod & SDL_Keymod.SDL_KMOD_GUI) != 0;
        CursorWay? way = struck.key switch
        {
            SDL_Keycode.SDLK_LEFT => toEnd ? CursorWay.Home : CursorWay.Left,
            SDL_Keycode.SDLK_RIGHT => toEnd ? CursorWay.End : CursorWay.Right,
            SDL_Keycode.SDLK_UP => CursorWay.Up,
            SDL_Keycode.SDLK_DOWN => CursorWay.Down,
            SDL_Keycode.SDLK_HOME => CursorWay.Home,
            SDL_Keycode.SDLK_END => CursorWay.End,
            _ => null,
        };
        if (way is { } there) field.Move(there, selects);
        switch (struck.key)
        {
            case SDL_Keycode.SDLK_BACKSPACE or SDL_Keycode.SDLK_DELETE:
                field.Erase(ahead: struck.key == SDL_Keycode.SDLK_DELETE);
                break;
            case SDL_Keycode.SDLK_TAB when (struck.mod & (CommandKeys | SDL_Keymod.SDL_KMOD_ALT)) == 0:
                field.GoOn(back: selects);
                break;
            case SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER:
                field.Submit();
                break;
            case SDL_Keycode.SDLK_A when commands:
                field.SelectAll();
                break;
            case SDL_Keycode.SDLK_V when commands:
                // Lines that become one still need something between them.
                var lines = (SDL_GetClipboardText() ?? "").Split(['\r', '\n', '\t'], StringSplitOptions.RemoveEmptyEntries);
                field.Type(string.Join(' ', lines));
                break;
            case SDL_Keycode.SDLK_C or SDL_Keycode.SDLK_X when commands && field.Selected != "":
                SDL_SetClipboardText(field.Selected);
                if (struck.key == SDL_Keycode.SDLK_X) field.Erase(ahead: false);
                break;
        }
    }

    void ShowTyping()
    {
        if (Input.TextTarget == mTypedInto) return;
        // Until the window has the keyboard, the input method serves another one.
        if ((SDL_GetWindowFlags(mWindow) & SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS) == 0) return;
        // Stopping also drops what an input method had begun in the field before.
        SDL_StopTextInput(mWindow);
        mTypedInto = Input.TextTarget;
        if (mTypedInto is not { Area: var area }) return;
        var density = SDL_GetWindowPixelDensity(mWindow);
        var (low, high) = (Screen.WorldToScreen(new(area.Min, 0)), Screen.WorldToScreen(new(area.Max, 0)));
        var (corner, size) = (new Vector2(low.X, Screen.Size.Y - high.Y) / density, (high - low) / density);
        var field = new SDL_Rect { x = (int)corner.X, y = (int)corner.Y, w = (int)size.X, h = (int)size.Y };
        SDL_SetTextInputArea(mWindow, &field, 0);
        SDL_StartTextInput(mWindow);
        TakeHiddenWord(); // after an open word, the first key would pass by the input method
    }

    // What a finger or a pen presses is also told as a mouse's doing.
    static bool IsLeft(in SDL_MouseButtonEvent button) => button.Button == SDLButton.SDL_BUTTON_LEFT &&
        button.which != SDL_TOUCH_MOUSEID && button.which != SDL_PEN_MOUSEID;

    // The mouse is pointer 0; fingers take the lowest free numbers above it.
    int Pointer(SDL_FingerID finger)
    {
        if (mFingers.TryGetValue(finger, out var pointer)) return pointer;
        for (pointer = 1; mFingers.ContainsValue(pointer); pointer++) { }
        return mFingers[finger] = pointer;
    }

    Vector2 MouseAt(float x, float y)
    {
        var density = SDL_GetWindowPixelDensity(mWindow);
        return new(x * density, Screen.Size.Y - y * density);
    }

    static Vector2 FingerAt(in SDL_TouchFingerEvent finger) => new Vector2(finger.x, 1 - finger.y) * Screen.Size;
}
