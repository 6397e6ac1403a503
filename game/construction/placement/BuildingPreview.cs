using System.Numerics;

namespace Drelan.Kesh.Mission.Building;

/// <summary>The transparent preview that shows where a building would stand.</summary>
internal sealed class BuildingPreview
{
    /// <summary>Brightness of all previews, whatever they are made of.</summary>
    private const float Brightness = 0.2f;

    /// <summary>Light level of a clear day.</summary>
    private const float Daylight = 1.5f;

    /// <summary>Tints for a piece without support and for a fully stable one.</summary>
    private static readonly (Vector3 Red, Vector3 Green) tints = (new(2.4f, 0.4f, 0.25f), new(0.7f, 2, 0.6f));

    /// <summary>Seconds for which the preview blinks after a refusal.</summary>
    private const float BlinkSeconds = 1;

    private readonly Material material;
    private readonly float blinkingFrequency;
    private double refusedAt = double.MinValue;

    /// <summary>Brightens previews of dark materials, so that logs show the tint as well as straw does.</summary>
    private readonly float gain;

    /// <param name="template">Has an <see cref="AnchoredBuilding"/>, and colliders that cover the whole piece.</param>
    /// <param name="alpha">Opacity, 0 to 1.</param>
    /// <param name="blinkingFrequency">Twice the number of times that the preview blinks in a second after a refusal.</param>
    public BuildingPreview(Template template, string buildingName, float alpha, float blinkingFrequency)
    {
        this.blinkingFrequency = blinkingFrequency;
        Object = template.Instantiate();
        Piece = Object.Get<AnchoredBuilding>()!;
        (Piece.BuildingName, Piece.IsPreview) = (buildingName, true);
        Solids = Object.AllBelow<Collider>().FindAll(solid => solid.SceneObject == Object);
        material = new() { Colour = Color.White.WithAlpha(alpha) };
        material.ToFadeMode();
        gain = Brightness / Math.Max(
            0.02f, Object.AllBelow<MeshRenderer>().Select(shown => LightOf(shown.Mesh!.Data)).DefaultIfEmpty(1).Max());
        foreach (var shown in Object.AllBelow<MeshRenderer>(inactiveToo: true))
            (shown.Material, shown.CastsShadow) = (material, false);
    }

    public SceneObject Object { get; }

    public AnchoredBuilding Piece { get; }

    /// <summary>The colliders that cover the whole piece.</summary>
    public IReadOnlyList<Collider> Solids { get; }

    /// <summary>Quarter turns relative to the floor below, set on the first floor that the player looks at.</summary>
    public int? Quarters { get; set; }

    private float SinceRefusal => (float)(Object.Engine.Clock.Time - refusedAt);

    /// <summary>Distance from the origin of the piece to its end on one side, in metres, with its current rotation.</summary>
    public float ReachTo(Vector3 side)
    {
        var way = Vector3.Transform(side, Quaternion.Inverse(Object.Transform.Rotation));
        return Solids
            .OfType<BoxCollider>()
            .Select(box => Vector3.Dot(Vector3.Abs(way), box.Size / 2) + Vector3.Dot(way, box.Offset))
            .DefaultIfEmpty()
            .Max();
    }

    public void Place(Vector3 position, float yaw) =>
        (Object.Transform.Position, Object.Transform.Rotation) = (position, Maths.Yaw(yaw));

    /// <summary>Lets the preview blink in red, unless it blinks already.</summary>
    public void Refuse()
    {
        if (SinceRefusal >= BlinkSeconds)
            refusedAt = Object.Engine.Clock.Time;
        Tint(0);
    }

    /// <param name="stability">0 for red to 1 for green. Ignored while the preview blinks.</param>
    public void Tint(float stability)
    {
        var light = 1f;
        if (SinceRefusal < BlinkSeconds)
            (stability, light) = (0, 1 - Math.Clamp(MathF.Cos(blinkingFrequency * SinceRefusal * MathF.PI), 0, 1));
        var tint = Vector3.Lerp(tints.Red, tints.Green, stability) * (gain * light * NightGain());
        material.Colour = new(tint.X, tint.Y, tint.Z, material.Colour.A);
    }

    /// <summary>Factor that makes the preview as visible at night as by day. Gamma-encoded, like the colours that it multiplies.</summary>
    private float NightGain()
    {
        var world = Renderer.Of(Object.Engine).Light;
        var light = Vector3.Dot(world.Sky + world.Sun / 2, new(0.3f, 0.6f, 0.1f));
        return Math.Clamp(MathF.Pow(Daylight / Math.Max(light, 0.01f), 1 / 2.2f), 1, 2.5f);
    }

    private static float LightOf(MeshData mesh) =>
        mesh.Corners.Average(corner => MathF.Pow((corner.Red + corner.Green + corner.Blue) / 765f, 2.2f));
}
