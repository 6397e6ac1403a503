using System.Numerics;

namespace Drelan.Kesh.Common.Kit;

/// <summary>Lets an element glide to its place whenever it is shown.</summary>
public sealed class Entrance : Component
{
    private Vector2? home;
    private float time;

    /// <summary>Where it comes from, seen from its place, in canvas units.</summary>
    public Vector2 From { get; set; }

    /// <summary>Real seconds.</summary>
    public float Duration { get; set; } = 0.35f;

    protected override void OnEnabled()
    {
        home ??= this.Rect().AnchoredPosition;
        time = 0;
        Place();
    }

    protected override void OnUpdate()
    {
        if (time >= Duration)
            return;
        // A long frame, as after a load, must not swallow the way.
        time += Math.Min(Engine.Clock.UnscaledDelta, 0.05f);
        Place();
    }

    private void Place()
    {
        var left = 1 - Math.Clamp(time / Duration, 0, 1);
        this.Rect().AnchoredPosition = home!.Value + From * left * left * left;
    }
}
