using System.Numerics;

namespace Drelan.Kesh.Content.Meshes;

/// <summary>The measures of a log house, in metres. Its front looks along -z.</summary>
internal sealed record HousePlan(float Width, float Depth, bool Thatched, Color Accent)
{
    public const float LogRadius = 0.17f;
    public const int Courses = 9;
    public const float Floor = 0.35f;
    public const float WallTop = Floor + Courses * LogRadius * 1.78f;

    /// <summary>Whether to build the simple form for distant views.</summary>
    public bool Simple { get; init; }

    public float HalfWidth => Width / 2;

    public float HalfDepth => Depth / 2;

    public float RoofHeight => Depth * 0.62f;

    /// <summary>Distance from the ridge down to the eaves.</summary>
    public float RoofLength => MathF.Sqrt(HalfDepth * HalfDepth + RoofHeight * RoofHeight) + 0.75f;

    /// <summary>Distance from the middle to the edge of a gable.</summary>
    public float HalfRoof => Width / 2 + 0.75f;

    public Vector3 Ridge => new(0, WallTop + RoofHeight + 0.12f, 0);

    public float Front => -HalfDepth - LogRadius - 0.01f;

    public Vector3 ChimneyTop => new(-Width * 0.2f, WallTop + RoofHeight + 1.1f, HalfDepth * 0.3f);
}
