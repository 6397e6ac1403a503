namespace Drelan.Engine;

internal enum VoiceState
{
    Free,
    Playing,

    /// <summary>The voice fades out within a few milliseconds and is free afterwards.</summary>
    Stopping,
}

/// <summary>
/// Plays one sound at a time. The game's thread writes the settings and the mixer's thread reads them. No locks are needed, as each setting
/// has a single writer and the state changes atomically.
/// </summary>
internal sealed class Voice
{
    private const double NoSeek = -1;

    private int state;
    private double seek = NoSeek;
    private double shownPosition;
    private double position;
    private float shownLeft;
    private float shownRight;
    private bool startsAtOnce;

    /// <summary>Counts the sounds that the voice has started. Tells a <see cref="Playback"/> whether its sound was replaced.</summary>
    public int Ticket { get; private set; }

    public VoiceState State => (VoiceState)Volatile.Read(ref state);

    public short[] Samples { get; private set; } = [];

    public float Left { get; set; }

    public float Right { get; set; }

    /// <summary>Whether the sound is out of hearing, or muted.</summary>
    public bool IsSilent => Left == 0 && Right == 0;

    public float Rate { get; set; } = 1;

    public bool Loops { get; set; }

    /// <summary>Position in the sound, in samples.</summary>
    public double Position
    {
        get => Volatile.Read(ref seek) is not NoSeek and var wanted ? wanted : Volatile.Read(ref shownPosition);
        set => Volatile.Write(ref seek, value);
    }

    public void Start(short[] samples, double from)
    {
        Ticket++;
        Samples = samples;
        shownLeft = shownRight = 0;
        // A sound that starts at its beginning starts at full volume, as fading in would swallow its attack. Loops begin in the middle of
        // a wave, and would click.
        startsAtOnce = from == 0 && !Loops;
        seek = NoSeek;
        position = shownPosition = from;
        Volatile.Write(ref state, (int)VoiceState.Playing);
    }

    public void Stop() => Interlocked.CompareExchange(ref state, (int)VoiceState.Stopping, (int)VoiceState.Playing);

    /// <summary>Adds the voice's sound to the output, as pairs of left and right samples.</summary>
    public void Mix(Span<float> output)
    {
        var stops = State == VoiceState.Stopping;
        TakeSeek();
        var (left, right) = stops ? (0, 0) : (Left, Right);
        if (startsAtOnce)
            (shownLeft, shownRight, startsAtOnce) = (left, right, false);
        if (left == 0 && right == 0 && shownLeft == 0 && shownRight == 0)
        {
            Skip(output.Length / 2);
            return;
        }
        var frames = output.Length / 2;
        var (stepLeft, stepRight) = ((left - shownLeft) / frames, (right - shownRight) / frames);

        var samples = Samples;
        var loops = Loops;
        var end = End(loops);
        var place = position;
        var rate = Rate;
        var ended = samples.Length < 2;
        for (var i = 0; i < output.Length && !ended; i += 2)
        {
            if (place >= end)
            {
                if (!loops)
                {
                    ended = true;
                    break;
                }
                place %= end;
            }
            var index = (int)place;
            var next = index + 1 < samples.Length ? index + 1 : 0;
            var value = samples[index] + (samples[next] - samples[index]) * (float)(place - index);
            value /= Sound.FullScale;
            output[i] += value * shownLeft;
            output[i + 1] += value * shownRight;
            shownLeft += stepLeft;
            shownRight += stepRight;
            place += rate;
        }
        (shownLeft, shownRight) = (left, right);
        Settle(place, ended || stops);
    }

    /// <summary>Advances the sound without producing samples.</summary>
    public void Skip(double frames)
    {
        var stops = State == VoiceState.Stopping;
        TakeSeek();
        var place = position + frames * Rate;
        var end = End(Loops);
        if (Loops && place >= end && end > 0)
            place %= end;
        Settle(place, stops || place >= end);
    }

    /// <summary>
    /// Returns where the sound ends or repeats, in samples. Loops need the step from last to first sample, or they click.
    /// </summary>
    private int End(bool loops) => loops ? Samples.Length : Samples.Length - 1;

    private void TakeSeek()
    {
        var wanted = Interlocked.Exchange(ref seek, NoSeek);
        if (wanted != NoSeek)
            Volatile.Write(ref shownPosition, position = wanted);
    }

    private void Settle(double place, bool ended)
    {
        position = place;
        Volatile.Write(ref shownPosition, place);
        if (ended)
            Volatile.Write(ref state, (int)VoiceState.Free);
    }
}

/// <summary>A sound that was started. Its voice may play another one by now: <see cref="Playing"/> is null then.</summary>
internal readonly record struct Playback(Voice? Voice, int Ticket)
{
    public Voice? Playing => Voice is { State: VoiceState.Playing } && Voice.Ticket == Ticket ? Voice : null;
}
