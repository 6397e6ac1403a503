using System.Numerics;

namespace Drelan.Kesh.Global.VFX;

/// <summary>A flash of lightning: several jagged bolts between two points, one after the other.</summary>
public sealed class LightningRendererController : BaseVFXRendererController
{
    private const float ShotDuration = 0.3f;
    private const int NumberOfLightningsInShot = 4;
    private const float OneLightingDuration = ShotDuration / NumberOfLightningsInShot;
    private const int MostGenerations = 8;

    private readonly Random randomGenerator = new();
    private LineRenderer? lineRenderer;
    private SimpleLightningVFXParameters? lightningParams;
    private float timer;
    private int lightningsToShootLeft;

    /// <summary>How far the bolt deviates from a straight line, as a fraction of its length.</summary>
    public float ChaosFactor { get; set; } = 0.15f;

    /// <summary>How often each part of the bolt is divided in two. Above 8, there is no bolt.</summary>
    public int Generations { get; set; } = 5;

    private LineRenderer Line => lineRenderer ??= SceneObject.GetBelow<LineRenderer>()
        ?? throw new VFXException($"{SceneObject} has no LineRenderer.");

    public override void Emit(VFXParameters parameters)
    {
        lightningParams = WrongVFXParametersException.Require<SimpleLightningVFXParameters>(this, parameters);
        (timer, lightningsToShootLeft) = (ShotDuration, NumberOfLightningsInShot);
        Line.Points.Clear();
        Line.Enabled = true;
    }

    public override void LateUpdateProcess()
    {
        if (timer <= 0)
            return;
        timer -= Engine.Clock.Delta;
        if (lightningParams is not { } bolt || timer >= OneLightingDuration * lightningsToShootLeft)
            return;
        Line.Points.Clear();
        Line.Points.AddRange(Bolt(bolt.Start, bolt.End));
        if (--lightningsToShootLeft == 0)
            Line.Enabled = false;
    }

    /// <summary>Returns the corners of a bolt, from its start to its end.</summary>
    internal List<Vector3> Bolt(Vector3 start, Vector3 end)
    {
        if (Generations is < 0 or > MostGenerations)
            return [];
        List<Vector3> points = [start, end];
        var offset = Vector3.Distance(start, end) * ChaosFactor;
        for (var generation = 0; generation < Generations; generation++, offset /= 2)
        {
            var finer = new List<Vector3>(points.Count * 2) { points[0] };
            for (var i = 1; i < points.Count; i++)
            {
                finer.Add((points[i - 1] + points[i]) / 2 + Stray(points[i] - points[i - 1], offset));
                finer.Add(points[i]);
            }
            points = finer;
        }
        return points;
    }

    /// <summary>Returns a random offset at a right angle to the bolt.</summary>
    private Vector3 Stray(Vector3 way, float offset)
    {
        if (way.LengthSquared() < 1e-12f)
            return Vector3.Zero;
        var direction = Vector3.Normalize(way);
        var side = Vector3.Normalize(Vector3.Cross(direction, MathF.Abs(direction.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX));
        var length = (randomGenerator.NextSingle() + 0.1f) * offset;
        return Vector3.Transform(side, Quaternion.CreateFromAxisAngle(direction, randomGenerator.NextSingle() * MathF.Tau)) * length;
    }
}
