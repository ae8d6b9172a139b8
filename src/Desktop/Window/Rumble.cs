using SDL;
using static SDL.SDL3;

namespace OrvDesktop;

/// <summary>The machine's first device that can vibrate, if it has one. It is looked for when it is first wanted.</summary>
sealed unsafe class Rumble : IDisposable
{
    const float Strength = .5f;

    SDL_Haptic* mDevice;
    bool mHasLooked;

    public void Play(TimeSpan time)
    {
        if (!mHasLooked) Open();
        if (mDevice != null) SDL_PlayHapticRumble(mDevice, Strength, (uint)time.TotalMilliseconds);
    }

    public void Dispose()
    {
        if (mDevice != null) SDL_CloseHaptic(mDevice);
        mDevice = null;
    }

    void Open()
    {
        mHasLooked = true;
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_HAPTIC)) return;
        using var devices = SDL_GetHaptics();
        if (devices is not { Count: > 0 }) return;
        mDevice = SDL_OpenHaptic(devices[0]);
        if (mDevice != null && !SDL_InitHapticRumble(mDevice)) Dispose();
    }
}
