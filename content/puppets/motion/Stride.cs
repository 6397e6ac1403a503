namespace Drelan.Kesh.Content.Puppets;

/// <summary>How a foot of a gait moves.</summary>
/// <param name="Reach">How far before and behind the hip it stands, in leg lengths.</param>
/// <param name="OnGround">Share of the round in which it carries.</param>
/// <param name="Lift">In leg lengths.</param>
/// <param name="Push">Degrees that the foot has rolled over its toe when it leaves.</param>
/// <param name="Strike">The same when it lands; negative on the heel.</param>
internal readonly record struct Stride(float Reach, float OnGround, float Lift, float Push, float Strike)
{
    /// <summary>
    /// Places one foot: height, way forward and pitch. On the ground it moves back at constant speed, so it does not skate; in
    /// the air it swings forward, and it leaves and lands at just that speed.
    /// </summary>
    public (float Up, float Forward, float Pitch) At(float time)
    {
        time -= MathF.Floor(time);
        if (time < OnGround)
        {
            var stood = time / OnGround;
            var pitch = stood < 0.18f ? Strike * (1 - stood / 0.18f)
                : stood > 0.55f ? Push * MathF.Pow((stood - 0.55f) / 0.45f, 1.6f)
                : 0;
            return (0, Reach * (1 - 2 * stood), pitch);
        }
        var swung = (time - OnGround) / (1 - OnGround);
        var sine = MathF.Sin(MathF.PI * swung);
        return (
            Lift * MathF.Pow(sine, 1.3f) * (1.25f - 0.5f * swung),
            Swing(swung),
            Push + (Strike - Push) * swung * swung * (3 - 2 * swung) + 30 * sine * (1 - swung));
    }

    /// <summary>Seconds of a round at that speed.</summary>
    public float Period(float speed, float leg) => 2 * Reach * leg / (OnGround * MathF.Max(speed, 0.05f));

    public static Stride Lerp(in Stride a, in Stride b, float share) => new(
        Mix(a.Reach, b.Reach, share),
        Mix(a.OnGround, b.OnGround, share),
        Mix(a.Lift, b.Lift, share),
        Mix(a.Push, b.Push, share),
        Mix(a.Strike, b.Strike, share));

    private static float Mix(float a, float b, float share) => a + (b - a) * share;

    private float Swing(float share)
    {
        var endSpeed = -2 * Reach / OnGround * (1 - OnGround);
        var (squared, cubed) = (share * share, share * share * share);
        return (4 * cubed - 6 * squared + 1) * -Reach + (2 * cubed - 3 * squared + share) * endSpeed;
    }
}
