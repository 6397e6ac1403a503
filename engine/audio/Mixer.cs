namespace Drelan.Engine;

/// <summary>Mixes all playing voices. The sound device calls the mixer on its own thread, so it must neither allocate nor wait.</summary>
internal sealed class Mixer
{
    /// <summary>The most sounds that can be heard at once.</summary>
    private const int MostHeard = 64;

    private readonly Limiter limiter = new();

    /// <summary>More voices than can be heard, if many sounds are silent. Replaced as a whole, as the mixer's thread reads it.</summary>
    private Voice[] voices = MakeVoices();

    /// <summary>
    /// Returns a free voice. If too many sounds are heard already, returns null and stops the quietest one that doesn't loop.
    /// </summary>
    public Voice? Take()
    {
        var heard = 0;
        Voice? free = null, quietest = null;
        foreach (var voice in voices)
        {
            if (voice.State == VoiceState.Free)
            {
                free ??= voice;
                continue;
            }
            // Stopped loops don't count: a fire that is made for a pool starts its sound once before it gets its place. Other stopped
            // voices do, as they had to make room for new sounds.
            if (!voice.IsSilent && (voice.State == VoiceState.Playing || !voice.Loops))
                heard++;
            if (!voice.Loops && (quietest is null || voice.Left + voice.Right < quietest.Left + quietest.Right))
                quietest = voice;
        }
        if (heard >= MostHeard)
        {
            // The stopped voice is only free once it has faded out, so the new sound is dropped. With 64 voices playing, nobody misses it.
            quietest?.Stop();
            return null;
        }
        if (free is null)
        {
            // All fires of a world crackle, also those far away. They must not take the voices of the sounds near the player.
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
