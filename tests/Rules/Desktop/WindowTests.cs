/*
 * Opens the desktop host offscreen and checks what reaches the game from SDL. The tests push SDL
 * events into the queue, let the stage run a frame, in which the host takes them up, and then look
 * at Input or at a component that notes what it was told. Field notes each call of a text target
 * as words, so that a whole run of keys is compared as one line; Leaving notes the loss of focus
 * and pauses. SDL's queue, its modifier state and Input belong to the whole process, which is why
 * these tests share the "host" collection and never run side by side.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using OrvDesktop;
using OrvEngine;
using R3;
using SDL;
using static SDL.SDL3;

namespace OrvTests;

/// <summary>The window, opened where nobody sees it.</summary>
[Collection("host")]
public sealed class WindowTests
{
    [Fact]
    public void It_opens_as_it_was_left()
    {
        var folder = Directory.CreateTempSubdirectory("dunmarch-window-").FullName;
        var options = new HostOptions { ContentFolder = folder, DataFolder = folder };
        using (var first = new DesktopHost(options, offscreen: true, remembersPlace: true))
        {
            // Quit is asked for before Run, so that Run comes back instead of waiting for a
            // player. The block then closes the first host before the second one opens with the
            // same data folder.
            first.Resize(400, 600);
            first.Quit();
            first.Run();
        }
        using (new DesktopHost(options, offscreen: true, remembersPlace: true)) Assert.Equal(new(400, 600), Screen.Size);
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public unsafe void What_the_player_does_with_it_reaches_the_game()
    {
        using var stage = new EngineStage(draws: true);
        var game = new SceneObject("game").AddComponent<Leaving>();
        stage.Frame();
        // SDL counts from the top of the window and the game from the bottom, so a press at y = 50
        // is found at Size.Y - 50.
        var at = new Vector2(100, Screen.Size.Y - 50);
        Assert.Equal(-2, Told(new() { wheel = new() { type = SDL_EventType.SDL_EVENT_MOUSE_WHEEL, y = -2 } }, () => Input.Wheel));
        // The presses that must not count come first. No release is ever sent, so a left press
        // stays among the touches and would spoil a later look.
        Assert.Equal([], Pressed(SDLButton.SDL_BUTTON_RIGHT));
        Assert.Equal([], Pressed(SDLButton.SDL_BUTTON_LEFT, SDL_PEN_MOUSEID)); // a pen is a finger, too
        Assert.Equal([at], Pressed(SDLButton.SDL_BUTTON_LEFT));
        Assert.True(Told(new() { window = new() { type = SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST } }, () => game.IsLeft));
        Assert.True(Told(new() { window = new() { type = SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED } }, () => game.IsPaused));
        Assert.False(Told(new() { window = new() { type = SDL_EventType.SDL_EVENT_WINDOW_RESTORED } }, () => game.IsPaused));
        var key = new SDL_KeyboardEvent { type = SDL_EventType.SDL_EVENT_KEY_UP, key = SDL_Keycode.SDLK_ESCAPE };
        Assert.True(Told(new() { key = key }, () => Input.Released("Escape")));

        Vector2[] Pressed(SDLButton button, SDL_MouseID by = default) => Told(
            new()
            {
                button = new()
                {
                    type = SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, which = by, button = (byte)button, x = 100, y = 50,
                },
            },
            () => Input.Touches.Select(touch => touch.Position).ToArray());

        // What the game finds in the frame after the event.
        T Told<T>(SDL_Event told, Func<T> look)
        {
            // SDL copies the event into its queue, so a pointer to the parameter is enough. The
            // look is posted and thus runs within the frame, while values such as the wheel's
            // still hold; calling it after Frame could come too late.
            T? found = default;
            SDL_PushEvent(&told);
            MainThread.Post(() => found = look());
            stage.Frame();
            return found!;
        }
    }

    /// <summary>
    /// A finger that is lifted clicks; one that is cancelled, or whose window loses focus, does
    /// not. With 0 frames in between, the press and the loss of focus are met in the same frame.
    /// </summary>
    [Theory]
    [InlineData(SDL_EventType.SDL_EVENT_FINGER_UP, 2, 1)]
    [InlineData(SDL_EventType.SDL_EVENT_FINGER_CANCELED, 2, 0)]
    [InlineData(SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST, 2, 0)]
    [InlineData(SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST, 0, 0)]
    public unsafe void What_is_held_when_the_player_leaves_is_let_go_without_a_click(SDL_EventType end, int after, int clicks)
    {
        using var stage = new EngineStage(draws: true);
        var held = new SceneObject("held", flat: true);
        held.AddComponent<Canvas>();
        held.AddComponent<Image>().TakesTouch = true;
        var heard = 0;
        held.AddComponent<Touchable>().Clicked.Subscribe(_ => heard++);
        foreach (var type in new[] { SDL_EventType.SDL_EVENT_FINGER_DOWN, end })
        {
            // SDL gives fingers as fractions of the window, so .5 and .5 is its middle, where the
            // image lies.
            var told = new SDL_Event { tfinger = new() { type = type, x = .5f, y = .5f } };
            SDL_PushEvent(&told);
            stage.Frame(after);
        }
        stage.Frame(2);
        // Besides the clicks, no touch may remain, or the game would go on believing in a finger
        // that is gone.
        Assert.Equal((clicks, 0), (heard, Input.Touches.Count));
    }

    [Fact]
    public unsafe void The_first_press_after_coming_back_counts()
    {
        using var stage = new EngineStage(draws: true);
        foreach (var type in new[] { SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST })
        {
            // SDL_Event is a union whose members all begin with the type, so the button member can
            // carry the loss of focus as well.
            var told = new SDL_Event { button = new() { type = type, button = (byte)SDLButton.SDL_BUTTON_LEFT } };
            SDL_PushEvent(&told);
            stage.Frame(2);
        }
        Assert.Empty(Input.Touches);
        // SDL tells of no release and no press, though it knows that the button is down again.
        ((DesktopHost)GameHost.Current).HearPress(SDL_MouseButtonFlags.SDL_BUTTON_LMASK);
        stage.Frame();
        Assert.Single(Input.Touches);
    }

    [Fact]
    public unsafe void What_is_typed_comes_into_the_field()
    {
        using var stage = new EngineStage(draws: true);
        var field = new Field();
        Input.TextTarget = field;
        // Announces a syllable that may still be delivered though it was given up. It is swallowed
        // once: of the two that are pushed, only the later one is heard.
        GameHost.Current.ForgetComposed("녕");
        // The event holds a bare pointer to the text, so the bytes must stay pinned until the
        // frame has read them. SDL expects a closing zero, which C# puts behind every u8 literal.
        fixed (byte* text = "Ysé"u8, syllable = "녕"u8)
        {
            // The first one comes from an input method that has had to forget it.
            foreach (var written in new[] { (nint)syllable, (nint)text, (nint)syllable })
            {
                var typed = new SDL_Event { text = new() { type = SDL_EventType.SDL_EVENT_TEXT_INPUT, text = (byte*)written } };
                SDL_PushEvent(&typed);
            }
            Strike(SDL_Keycode.SDLK_BACKSPACE);
            Strike(SDL_Keycode.SDLK_DELETE);
            Strike(SDL_Keycode.SDLK_HOME);
            Strike(SDL_Keycode.SDLK_RIGHT, SDL_Keymod.SDL_KMOD_LSHIFT);
            Strike(SDL_Keycode.SDLK_A, SDL_Keymod.SDL_KMOD_LCTRL);
            // A single-line field gets "one two": the inner line break becomes a space and the
            // last one is dropped.
            SDL_SetClipboardText("one\r\ntwo\n");
            Strike(SDL_Keycode.SDLK_V, SDL_Keymod.SDL_KMOD_LCTRL);
            Strike(SDL_Keycode.SDLK_A, SDL_Keymod.SDL_KMOD_LCTRL | SDL_Keymod.SDL_KMOD_RALT); // writes "ą"
            Strike(SDL_Keycode.SDLK_TAB);
            Strike(SDL_Keycode.SDLK_TAB, SDL_Keymod.SDL_KMOD_LSHIFT);
            Strike(SDL_Keycode.SDLK_TAB, SDL_Keymod.SDL_KMOD_LALT); // leaves the window
            Strike(SDL_Keycode.SDLK_RETURN);
            var left = new SDL_Event { window = new() { type = SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST } };
            SDL_PushEvent(&left);
            stage.Frame();
        }
        // Ctrl+A with the right Alt key and Tab with Alt leave no trace here, as they are no
        // commands to the field.
        Assert.Equal(
            "type Ysé, type 녕, erase, erase ahead, Home, Right selects, all, type one two, on, back, submit, keep composed",
            string.Join(", ", field.Heard));

        static void Strike(SDL_Keycode key, SDL_Keymod held = default)
        {
            var struck = new SDL_Event { key = new() { type = SDL_EventType.SDL_EVENT_KEY_DOWN, key = key, mod = held } };
            SDL_PushEvent(&struck);
        }
    }

    // What is handed over with Ctrl held can get lost. If the input method keeps the key for itself, there was nothing.
    [Theory]
    [InlineData(SDL_EventType.SDL_EVENT_KEY_DOWN, false, "compose 안, compose , type 안, all")]
    [InlineData(SDL_EventType.SDL_EVENT_KEY_DOWN, true, "compose 안, compose , type 안, all")]
    [InlineData(SDL_EventType.SDL_EVENT_KEY_UP, false, "compose 안, compose ")]
    public unsafe void A_command_keeps_what_was_composed(SDL_EventType next, bool arrives, string heard)
    {
        using var stage = new EngineStage(draws: true);
        var field = new Field();
        Input.TextTarget = field;
        // The events carry Ctrl only with the key, so the state that SDL reports is set too.
        SDL_SetModState(SDL_Keymod.SDL_KMOD_LCTRL);
        // Pinning a span without any bytes would give a null pointer, so the end of composing is
        // written as one zero byte.
        fixed (byte* syllable = "안"u8, nothing = "\0"u8)
        {
            foreach (var composed in new[] { (nint)syllable, (nint)nothing })
            {
                var told = new SDL_Event { edit = new() { type = SDL_EventType.SDL_EVENT_TEXT_EDITING, text = (byte*)composed } };
                SDL_PushEvent(&told);
            }
            var typed = new SDL_Event { text = new() { type = SDL_EventType.SDL_EVENT_TEXT_INPUT, text = syllable } };
            // Whether or not the text arrives, "type 안" must be heard exactly once and before
            // "all". A key that only comes up means the input method kept the press, so nothing is
            // typed.
            if (arrives) SDL_PushEvent(&typed);
            var struck = new SDL_Event { key = new() { type = next, key = SDL_Keycode.SDLK_A, mod = SDL_Keymod.SDL_KMOD_LCTRL } };
            SDL_PushEvent(&struck);
            stage.Frame();
        }
        // The modifier state outlives the stage. It is cleared before the assertion, so that a
        // failure does not leave Ctrl held for the tests that follow.
        SDL_SetModState(default);
        Assert.Equal(heard, string.Join(", ", field.Heard));
    }

    [Fact]
    public unsafe void Libraries_of_the_system_know_accents()
    {
        if (!OperatingSystem.IsLinux()) return;
        Linux.WriteUtf8();
        // This letter takes three bytes in UTF-8; mblen reports 3 only if the C library's locale
        // is set to UTF-8.
        fixed (byte* letter = "ế"u8) Assert.Equal(3, mblen(letter, 3));
    }

    [Theory]
    [InlineData("vi_VN.UTF-8", true)]
    [InlineData("C.utf8", true)]
    [InlineData("vi_VN", false)]
    [InlineData("ko_KR.EUC-KR", false)]
    [InlineData("C", false)]
    public void Accents_go_by_the_name_of_a_locale(string name, bool isUtf8) => Assert.Equal(isUtf8, Linux.IsUtf8(name));

    /// <summary>
    /// The library is looked up at the first call, so this declaration does no harm on systems
    /// where the test returns early.
    /// </summary>
    [DllImport("libc")]
    static extern unsafe int mblen(byte* letter, nuint longest);

    /// <summary>
    /// Notes every call in the order it comes and changes nothing, so the tests see just what the
    /// host passes on.
    /// </summary>
    sealed class Field : ITextTarget
    {
        public List<string> Heard { get; } = [];

        public ClipRect Area => default;

        public void Compose(string text) => Heard.Add($"compose {text}");

        public void Type(string text) => Heard.Add($"type {text}");

        public void KeepComposed() => Heard.Add("keep composed");

        public string Selected => "";

        public void Erase(bool ahead) => Heard.Add(ahead ? "erase ahead" : "erase");

        public void Move(CursorWay way, bool selects) => Heard.Add(selects ? $"{way} selects" : $"{way}");

        public void SelectAll() => Heard.Add("all");

        public void GoOn(bool back) => Heard.Add(back ? "back" : "on");

        public void EndTyping() => Heard.Add("end");

        public void Submit() => Heard.Add("submit");
    }

    /// <summary>
    /// IsLeft is never set back, whereas IsPaused follows each pause and return.
    /// </summary>
    sealed class Leaving : Component
    {
        public bool IsLeft { get; private set; }

        public bool IsPaused { get; private set; }

        protected override void OnFocusLost() => IsLeft = true;

        protected override void OnPause(bool paused) => IsPaused = paused;
    }
}
