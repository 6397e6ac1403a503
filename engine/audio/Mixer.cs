namespace Drelan.Engine;

/// <summary>Mixes all playing voices. The sound device calls the mixer on its own thread, so it must neither allocate nor wait.</summary>
internal sealed class Mixer
{
    /// <summary>The most sounds that can be heard at once, besides loops.</summary>
    private const int MostHeard = 64;

    private readonly Limiter limiter = new();

    /// <summary>More than <see cref="MostHeard"/> if many loop or are silent. Replaced as a whole: the mixer's thread reads it.</summary>
    private Voice[] voices = MakeVoices();

    /// <summary>
    /// Returns a free voice. If too many sounds are heard already, returns null and stops the quietest of them. Loops don't count, as a
    /// village can have any number of fires, and other sounds must be heard beside them.
    /// </summary>
    public Voice? Take()
    {
        var heard = 0;
        Voice? free = null, quietest = null;
        foreach (var voice in voices)
        {
            if (voice.State == VoiceState.Free)
                free ??= voice;
            else if (!voice.Loops && !voice.IsSilent)
            {
                heard++;
                if (quietest is null || voice.Left + voice.Right < quietest.Left + quietest.Right)
                    quietest = voice;
            }
        }
        if (heard >= MostHeard)
        {
            // The stopped voice is only free once it has faded out, so the new sound is dropped. With 64 voices playing, nobody misses it.
            quietest!.Stop();
            return null;
        }
        if (free is null)
        {
            var more = MakeVoices();
            Volatile.Write(ref voices, [.. voices, .. more]);
            free = more[0];
        }
        return free;
    }

    /// <summary>Fills the output with pairs of left and right samples.</summary>
    public void Mix(Span<float> output)
    {
        output.Clear();
        foreach (var voice in Volatile.Read(ref voices))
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

    private static Voice[] MakeVoices() => [.. Enumerable.Range(0, MostHeard).Select(_ => new Voice())];
}
