namespace Drelan.Kesh.Mission.Effects;

/// <summary>The night over a sleeper: the moon goes down, and the sun comes up with the morning.</summary>
public sealed class SleepingSky : Component
{
    public Image Moon { get; set; } = null!;

    public Image Sun { get; set; } = null!;

    /// <summary>Covers the night.</summary>
    public Image Dawn { get; set; } = null!;

    /// <summary>How far the sun and the moon go from the middle of their way, in units of the canvas.</summary>
    public (float Across, float Up) Reach { get; set; } = (250, 130);

    /// <summary>0 is midnight, 1 the morning.</summary>
    public void Show(float progress)
    {
        var turn = MathF.PI * Math.Clamp(progress, 0, 1);
        Place(Moon, turn);
        Place(Sun, turn - MathF.PI);
        Dawn.Color = Color.White.WithAlpha(0.7f * Maths.SmoothStep(0.45f, 1, progress));
    }

    /// <param name="angle">From the highest point on, in radians.</param>
    private void Place(Image light, float angle)
    {
        var (across, up) = MathF.SinCos(angle);
        light.Rect().AnchoredPosition = new(across * Reach.Across, up * Reach.Up);
        light.Color = Color.White.WithAlpha(Math.Clamp(1 + up * 3, 0, 1));
    }
}
