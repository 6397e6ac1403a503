namespace Drelan.Kesh.Content.Land;

/// <summary>Lets the mesh of a fish circle around the position by which all players know the fish.</summary>
public sealed class Swimming : Component
{
    private const float Circle = 0.35f;

    private float phase;

    protected override void OnCreated() => phase = Transform.Position.X * 7 % MathF.Tau;

    protected override void OnUpdate()
    {
        var turn = Engine.Clock.WaveTime * 0.6f + phase;
        var (sine, cosine) = MathF.SinCos(turn);
        Transform.LocalPosition = new(sine * Circle, MathF.Sin(turn * 1.7f) * 0.04f, cosine * Circle);
        Transform.LocalRotation = Maths.Yaw(turn * Maths.ToDegrees + 90);
    }
}
