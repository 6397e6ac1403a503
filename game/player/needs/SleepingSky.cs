namespace Drelan.Kesh.Mission.Effects;

/// <summary>
/// The sky on the sleep screen. It shows the sun or the moon where they stand in the game's sky. Sleeping doesn't let time pass faster.
/// </summary>
public sealed class SleepingSky : Component
{
    private const float Sunrise = 5;
    private const float Sunset = 21;

    public Image Moon { get; set; } = null!;

    public Image Sun { get; set; } = null!;

    /// <summary>The sky of the day, which covers that of the night.</summary>
    public Image Day { get; set; } = null!;

    /// <summary>Half the width and the full height of the arc of the sun and the moon, in units of the canvas.</summary>
    public (float Across, float Up) Reach { get; set; } = (250, 130);

    /// <param name="hour">Hour of the day, 0 to 24.</param>
    public void Show(float hour)
    {
        var isDay = hour is >= Sunrise and < Sunset;
        var way = isDay ? (hour - Sunrise) / (Sunset - Sunrise) : Maths.Repeat(hour - Sunset, 24) / (24 - Sunset + Sunrise);
        var (across, up) = MathF.SinCos((way - 0.5f) * MathF.PI);
        (isDay ? Sun : Moon).Rect().AnchoredPosition = new(across * Reach.Across, up * Reach.Up);
        Sun.Color = Color.White.WithAlpha(isDay ? 1 : 0);
        Moon.Color = Color.White.WithAlpha(isDay ? 0 : 1);
        Day.Color = Color.White.WithAlpha(isDay ? 0.7f * Maths.SmoothStep(0, 0.5f, up) : 0);
    }
}
