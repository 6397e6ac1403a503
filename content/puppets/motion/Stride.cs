namespace Drelan.Kesh.Content.Puppets;

/// <summary>The movement of one foot in a gait.</summary>
/// <param name="Reach">How far in front of the hip the foot lands and behind it the foot leaves, in leg lengths.</param>
/// <param name="OnGround">Share of the round that the foot spends on the ground.</param>
/// <param name="Lift">How high the foot is lifted, in leg lengths.</param>
/// <param name="Push">Pitch of the foot when it leaves the ground over the toe, in degrees.</param>
/// <param name="Strike">Pitch of the foot when it lands, in degrees; negative on the heel.</param>
internal readonly record struct Stride(float Reach, float OnGround, float Lift, float Push, float Strike)
{
    /// <summary>
    /// Returns the place of the foot at a time of the round: height, way forward and pitch. On the ground the foot moves back at
    /// constant speed, so that it doesn't slide. In the air it swings forward, and it leaves and lands at that same speed.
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
        // At the very end of the swing, the sine is slightly negative, and its power would be NaN.
        var sine = MathF.Max(0, MathF.Sin(MathF.PI * swung));
        return (
            Lift * MathF.Pow(sine, 1.3f) * (1.25f - 0.5f * swung),
            Swing(swung),
            Push + (Strike - Push) * swung * swung * (3 - 2 * swung) + 30 * sine * (1 - swung));
    }

    /// <summary>Returns the seconds that a round takes at a speed.</summary>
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
