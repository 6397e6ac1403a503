using System.Numerics;

namespace Drelan.Kesh.Content.Land;

/// <summary>
/// Lets the mesh of a fish circle near the position by which all players know the fish. The mesh stays at the surface, as players see
/// nothing that is deeper in a pond.
/// </summary>
public sealed class Swimming : Component
{
    /// <summary>Height of the fish's position, as a share of the way from the pond's bed to the surface.</summary>
    public const float Lift = 0.5f;

    private const float Circle = 0.35f;

    /// <summary>
    /// Depth in metres from which on the circle lies around the fish's position. Where the water is shallower, the circle lies further out.
    /// </summary>
    private const float Deep = 0.45f;

    private float phase;
    private Vector3 middle;

    protected override void OnCreated()
    {
        var place = Transform.Position;
        phase = place.X * 7 % MathF.Tau;
        var depth = (LandShape.WaterLevel - place.Y) / (1 - Lift);
        middle = Transform.ToLocal(place with { Y = LandShape.WaterLevel - 0.05f } + Transform.Forward * Math.Max(0, Deep - depth) * 2);
    }

    protected override void OnUpdate()
    {
        var turn = Engine.Clock.WaveTime * 0.6f + phase;
        var (sine, cosine) = MathF.SinCos(turn);
        Transform.LocalPosition = middle + new Vector3(sine * Circle, MathF.Sin(turn * 1.7f) * 0.02f, cosine * Circle);
        Transform.LocalRotation = Maths.Yaw(turn * Maths.ToDegrees + 90);
    }
}
