namespace Drelan.Engine;

/// <summary>Adds up all voices. It allocates nothing and waits for nobody, since the sound device calls it on its own thread.</summary>
internal sealed class Mixer
{
    public const int VoiceCount = 64;

    private readonly Voice[] voices = [.. Enumerable.Range(0, VoiceCount).Select(_ => new Voice())];

    /// <summary>A voice to start, if need be that of the quietest sound that would end anyway; none when all loop.</summary>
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
        // It fades out first, so the sound that wanted it is not heard; one in sixty-four is not missed.
        quietest?.Stop();
        return null;
    }

    /// <summary>Fills the output with pairs of left and right.</summary>
    public void Mix(Span<float> output)
    {
        output.Clear();
        foreach (var voice in voices)
            if (voice.State != VoiceState.Free)
                voice.Mix(output);
        // Loud moments are pressed together softly instead of being cut off.
        for (var i = 0; i < output.Length; i++)
        {
            var power = output[i] * output[i];
            output[i] /= MathF.Sqrt(MathF.Sqrt(1 + power * power));
        }
    }

    /// <summary>Lets time pass without a device.</summary>
    public void Skip(double seconds)
    {
        foreach (var voice in voices)
            if (voice.State != VoiceState.Free)
                voice.Skip(seconds * Sound.SampleRate);
    }
}
