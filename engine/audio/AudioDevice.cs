using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Drelan.Engine;

/// <summary>The machine's sound device. <see cref="Open"/> returns null if there is none, and the game runs without sound.</summary>
internal sealed class AudioDevice : IDisposable
{
    // The device's callback gets no context, so the mixer is static. A process has one device, which belongs to the game with the window.
    private static Mixer? heard;

    private readonly AudioStream stream;

    private unsafe AudioDevice(Mixer mixer)
    {
        Volatile.Write(ref heard, mixer);
        stream = Raylib.LoadAudioStream(Sound.SampleRate, 32, 2);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.PlayAudioStream(stream);
    }

    public static AudioDevice? Open(Mixer mixer)
    {
        if (Volatile.Read(ref heard) is not null || !HasSound())
            return null;
        Raylib.InitAudioDevice();
        return Raylib.IsAudioDeviceReady() ? new(mixer) : null;
    }

    public void Pause(bool isPaused)
    {
        if (isPaused)
            Raylib.PauseAudioStream(stream);
        else
            Raylib.ResumeAudioStream(stream);
    }

    public void Dispose()
    {
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
        Volatile.Write(ref heard, null);
    }

    /// <summary>Whether the machine has sound. Checked first, as opening a missing device on Linux prints pages of messages.</summary>
    private static bool HasSound()
    {
        const string Cards = "/proc/asound/cards";
        if (!OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("PULSE_SERVER") is not null)
            return true;
        if (Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") is { } own && Directory.Exists(Path.Combine(own, "pulse")))
            return true;
        return File.Exists(Cards) && !File.ReadAllText(Cards).Contains("no soundcards", StringComparison.Ordinal);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static unsafe void Fill(void* buffer, uint frames) =>
        Volatile.Read(ref heard)?.Mix(new Span<float>(buffer, (int)frames * 2));
}
