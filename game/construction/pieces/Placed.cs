using System.Numerics;

namespace Drelan.Kesh.Mission.Building;

/// <summary>A piece at a place where it stands or could stand.</summary>
/// <param name="Yaw">Rotation in degrees.</param>
public readonly record struct Placed(PiecePlan Plan, Vector3 Position, float Yaw)
{
    public Vector3 ToWorld(Vector3 place) => Position + Vector3.Transform(place, Maths.Yaw(Yaw));

    public Vector3 Forward(SnapPoint point) => Vector3.Transform(point.Forward, Maths.Yaw(Yaw));
}
