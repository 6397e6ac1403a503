namespace Drelan.Kesh.Content.Sky;

/// <summary>Gives the world the light of the hour.</summary>
public sealed class SkyLight : Component
{
    /// <summary>Hours. The sun moves in steps this small: moving always, it would make all shadows shimmer.</summary>
    private const float Step = 0.02f;

    private Renderer renderer = null!;
    private float shown = -1;

    protected override void OnCreated() => renderer = Renderer.Of(Engine);

    protected override void OnEnabled() => shown = -1;

    protected override void OnLateUpdate()
    {
        var hour = MathF.Floor(renderer.Day.Hour / Step) * Step;
        if (hour == shown)
            return;
        shown = hour;
        renderer.Light = LightSets.At(hour);
    }
}
