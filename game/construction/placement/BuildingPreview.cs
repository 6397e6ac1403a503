using System.Numerics;

namespace Drelan.Kesh.Mission.Building;

/// <summary>The see-through piece that shows where a building would stand.</summary>
internal sealed class BuildingPreview
{
    /// <summary>How bright all previews are, whatever they are made of.</summary>
    private const float Brightness = 0.2f;

    /// <summary>The light of a clear day.</summary>
    private const float Daylight = 1.5f;

    /// <summary>From red, where it would fall, to green.</summary>
    private static readonly (Vector3 Red, Vector3 Green) tints = (new(2.4f, 0.4f, 0.25f), new(0.7f, 2, 0.6f));

    private readonly Material material;

    /// <summary>Lets dark logs show colour as well as straw does.</summary>
    private readonly float gain;

    /// <param name="template">Carries an <see cref="AnchoredBuilding"/> and the solids that stand for all of it.</param>
    /// <param name="alpha">How solid it looks, 0 to 1.</param>
    public BuildingPreview(Template template, string buildingName, float alpha)
    {
        Object = template.Instantiate();
        Piece = Object.Get<AnchoredBuilding>()!;
        (Piece.BuildingName, Piece.IsPreview) = (buildingName, true);
        Solids = Object.AllBelow<Collider>().FindAll(solid => solid.SceneObject == Object);
        material = new() { Colour = Color.White.WithAlpha(alpha) };
        material.ToFadeMode();
        gain = Brightness / Math.Max(0.02f, Object.AllBelow<MeshRenderer>().Select(shown => LightOf(shown.Mesh!.Data)).DefaultIfEmpty(1).Max());
        foreach (var shown in Object.AllBelow<MeshRenderer>(inactiveToo: true))
            (shown.Material, shown.CastsShadow) = (material, false);
    }

    public SceneObject Object { get; }

    public AnchoredBuilding Piece { get; }

    /// <summary>The room that it takes.</summary>
    public IReadOnlyList<Collider> Solids { get; }

    /// <summary>By how many quarters it is turned on a floor, from the first one on.</summary>
    public int? Quarters { get; set; }

    public void Place(Vector3 position, float yaw) =>
        (Object.Transform.Position, Object.Transform.Rotation) = (position, Maths.Yaw(yaw));

    /// <param name="stability">0 is red, 1 green.</param>
    /// <param name="light">1 as it is, 0 black.</param>
    public void Tint(float stability, float light = 1)
    {
        var tint = Vector3.Lerp(tints.Red, tints.Green, stability) * (gain * light * AgainstDark());
        material.Colour = new(tint.X, tint.Y, tint.Z, material.Colour.A);
    }

    /// <summary>Who builds at night sees the piece as well as by day. Colours are multiplied as the eye sees them.</summary>
    private float AgainstDark()
    {
        var world = Renderer.Of(Object.Engine).Light;
        var light = Vector3.Dot(world.Sky + world.Sun / 2, new(0.3f, 0.6f, 0.1f));
        return Math.Clamp(MathF.Pow(Daylight / Math.Max(light, 0.01f), 1 / 2.2f), 1, 2.5f);
    }

    private static float LightOf(MeshData mesh) =>
        mesh.Corners.Average(corner => MathF.Pow((corner.Red + corner.Green + corner.Blue) / 765f, 2.2f));
}
