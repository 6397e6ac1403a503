/*
 * Counts frames and divides them by the real time that has passed, so the number is right even if
 * a period lasts longer than planned.
 */
using System.Globalization;

namespace Drelan.Kesh.Mission.Cheats;

/// <summary>Shows the number of frames per second, and updates it twice a second.</summary>
public sealed class FpsMeter : Component
{
    private const double Period = 0.5;

    private double since;
    private int frames;

    public Label Label { get; set; } = null!;

    protected override void OnStart() => since = Engine.Clock.RealTime;

    protected override void OnUpdate()
    {
        frames++;
        var passed = Engine.Clock.RealTime - since;
        if (passed < Period)
            return;
        // 31 frames in 0.52 seconds give 60 FPS.
        Label.Text = string.Create(CultureInfo.InvariantCulture, $"{frames / passed:0} FPS");
        (since, frames) = (Engine.Clock.RealTime, 0);
    }
}
