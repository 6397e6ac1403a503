using System.Numerics;

namespace Drelan.Kesh.Mission.Building;

/// <summary>A piece that has lost its support: it falls, topples over, and vanishes on the ground.</summary>
internal sealed class Wreck : Component
{
    /// <summary>The least time in which a piece topples over, in seconds, even when it lies on the ground.</summary>
    private const float ToppleSeconds = 0.8f;

    /// <summary>Angular acceleration, in degrees per second squared.</summary>
    private const float ToppleAcceleration = 170;

    private Vector3 axis;
    private Quaternion start;
    private float time;

    /// <summary>Seconds until the piece starts to fall.</summary>
    public float Wait { get; set; }

    /// <summary>Height of the ground below the piece.</summary>
    public float Ground { get; set; }

    protected override void OnStart()
    {
        start = Transform.Rotation;
        // Any direction will do, but it must always be the same for the same piece.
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
        Transform.SetPose(place, Quaternion.CreateFromAxisAngle(axis, ToppleAcceleration * Maths.ToRadians * time * time / 2) * start);
        if (time > ToppleSeconds && place.Y <= Ground)
            SceneObject.Destroy();
    }
}
