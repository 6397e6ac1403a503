namespace Drelan.Engine;

/// <summary>Mixes all playing voices. The sound device calls the mixer on its own thread, so it must neither allocate nor wait.</summary>
internal sealed class Mixer
{
    public const int VoiceCount = 64;

    private readonly Voice[] voices = [.. Enumerable.Range(0, VoiceCount).Select(_ => new Voice())];
    private readonly Limiter limiter = new();

    /// <summary>Returns a free voice. If there is none, returns null and stops the quietest sound that doesn't loop.</summary>
    public Voice? Take()
    {
        Voice? quietest = null;
        foreach (var voice in voices)
        {
            if (voice.State == VoiceState.Free)
                return voice;
            if (!voice.Loops && (quietest is null || voice.Left + voice.Right < quietest.Left + quietest.Right))
                quietest = voice;
        }
        // The stopped voice is only free once it has faded out, so the new sound is dropped. With 64 voices playing, nobody misses it.
        quietest?.Stop();
        return null;
    }

    /// <summary>Fills the output with pairs of left and right samples.</summary>
    public void Mix(Span<float> output)
    {
        output.Clear();
        foreach (var voice in voices)
            if (voice.State != VoiceState.Free)
                voice.Mix(output);
        limiter.Run(output);
    }

    /// <summary>Advances all voices without producing samples, for games without a sound device.</summary>
    public void Skip(double seconds)
    {
        foreach (var voice in voices)
            if (voice.State != VoiceState.Free)
                voice.Skip(seconds * Sound.SampleRate);
    }
}
