using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Drelan.Engine;

/// <summary>The machine's sound device. <see cref="Open"/> returns null if there is none, and the game runs without sound.</summary>
internal sealed unsafe class AudioDevice : IDisposable
{
    private readonly SDL_AudioStream* stream;

    /// <summary>Keeps the mixer alive for <see cref="Fill"/>, which gets this handle.</summary>
    private GCHandle<Mixer> mixer;

    private AudioDevice(SDL_AudioStream* stream, GCHandle<Mixer> mixer)
    {
        this.stream = stream;
        this.mixer = mixer;
    }

    public static AudioDevice? Open(Mixer mixer)
    {
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_AUDIO))
            return null;
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Sound.SampleRate };
        var heard = new GCHandle<Mixer>(mixer);
        var stream = HasCard()
            ? SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, GCHandle<Mixer>.ToIntPtr(heard))
            : null;
        if (stream is not null)
        {
            SDL_ResumeAudioStreamDevice(stream);
            return new(stream, heard);
        }
        heard.Dispose();
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        return null;
    }

    public void Pause(bool isPaused)
    {
        if (isPaused)
            SDL_PauseAudioStreamDevice(stream);
        else
            SDL_ResumeAudioStreamDevice(stream);
    }

    public void Dispose()
    {
        SDL_DestroyAudioStream(stream);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        mixer.Dispose();
    }

    /// <summary>
    /// Whether there is a sound server or a sound card. Checked first, as opening a missing card on Linux prints pages of messages.
    /// </summary>
    private static bool HasCard()
    {
        const string Cards = "/proc/asound/cards";
        return SDL_GetCurrentAudioDriver() != "alsa"
            || File.Exists(Cards) && !File.ReadAllText(Cards).Contains("no soundcards", StringComparison.Ordinal);
    }

    /// <summary>Called on the device's own thread when it needs more samples.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(nint mixer, SDL_AudioStream* stream, int bytes, int allBytes)
    {
        const int Most = 1024;
        var samples = stackalloc float[Most];
        for (var left = bytes / sizeof(float); left > 0; left -= Most)
        {
            var count = Math.Min(left, Most);
            GCHandle<Mixer>.FromIntPtr(mixer).Target.Mix(new(samples, count));
            SDL_PutAudioStreamData(stream, (nint)samples, count * sizeof(float));
        }
    }
}
