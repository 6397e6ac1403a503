namespace Drelan.Kesh.Common.Kit;

/// <summary>Makes an element slide to its place whenever it is shown. For clicks, the element is at its place from the start.</summary>
public sealed class SlideIn : Component
{
    private Group group = null!;
    private float time;

    /// <summary>Distance above the final place at which the movement starts, in canvas units.</summary>
    public float From { get; set; }

    /// <summary>Duration of the movement, in seconds of real time.</summary>
    public float Duration { get; set; } = 0.35f;

    protected override void OnEnabled()
    {
        group = SceneObject.Get<Group>() ?? SceneObject.Add<Group>();
        time = 0;
        Place();
    }

    protected override void OnUpdate()
    {
        if (time >= Duration)
            return;
        // Limits the first step only: after a long frame, such as a load, the movement would be over at once. Later slow frames
        // must not prolong it.
        time += time == 0 ? Math.Min(Engine.Clock.UnscaledDelta, 0.05f) : Engine.Clock.UnscaledDelta;
        Place();
    }

    private void Place()
    {
        var left = 1 - Math.Clamp(time / Duration, 0, 1);
        group.Lift = From * left * left * left;
    }
}
