using System.Numerics;

namespace Drelan.Kesh.Mission.Building;

/// <summary>A piece that has lost its hold: it falls, topples over, and breaks where it comes to lie.</summary>
internal sealed class Wreck : Component
{
    /// <summary>Seconds in which it topples over, also where it has no way to fall.</summary>
    private const float Toppling = 0.8f;

    /// <summary>Degrees a second, each second.</summary>
    private const float Tilt = 170;

    private Vector3 axis;
    private Quaternion start;
    private float time;

    /// <summary>Seconds until it lets go.</summary>
    public float Wait { get; set; }

    /// <summary>How high the ground is below it.</summary>
    public float Ground { get; set; }

    protected override void OnStart()
    {
        start = Transform.Rotation;
        // Whichever way, but always the same for the same piece.
        var way = Transform.Position.X * 7.3f + Transform.Position.Z * 3.1f + Transform.Position.Y;
        axis = new(MathF.Cos(way), 0, MathF.Sin(way));
    }

    protected override void OnUpdate()
    {
        if ((Wait -= Engine.Clock.Delta) > 0)
            return;
        var before = time;
        time += Engine.Clock.Delta;
        var place = Transform.Position;
        place.Y = Math.Max(Ground, place.Y + Engine.Physics.Gravity.Y * (time * time - before * before) / 2);
        Transform.SetPose(place, Quaternion.CreateFromAxisAngle(axis, Tilt * Maths.ToRadians * time * time / 2) * start);
        if (time > Toppling && place.Y <= Ground)
            SceneObject.Destroy();
    }
}
