namespace Drelan.Kesh.Common.Kit;

/// <summary>Lets an element glide to its place whenever it is shown. Clicks meet it there from the start.</summary>
public sealed class Entrance : Component
{
    private Group group = null!;
    private float time;

    /// <summary>How far above its place it comes from, in canvas units.</summary>
    public float From { get; set; }

    /// <summary>Real seconds.</summary>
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
        // A long frame, as after a load, must not swallow the way; nor may slow ones draw it out.
        time += time == 0 ? Math.Min(Engine.Clock.UnscaledDelta, 0.05f) : Engine.Clock.UnscaledDelta;
        Place();
    }

    private void Place()
    {
        var left = 1 - Math.Clamp(time / Duration, 0, 1);
        group.Lift = From * left * left * left;
    }
}
