using System.Numerics;

namespace Drelan.Kesh.Mission.Building;

/// <summary>The see-through piece that shows where a building would stand.</summary>
internal sealed class BuildingPreview
{
    /// <summary>From red, where it would fall, to green. Brighter than white, since it colours dark logs too.</summary>
    private static readonly (Color Red, Color Green) tints = (new(3, 0.5f, 0.35f), new(0.9f, 2.6f, 0.8f));

    private readonly Material material;

    /// <param name="template">Carries an <see cref="AnchoredBuilding"/> and the solid that stands for all of it.</param>
    /// <param name="alpha">How solid it looks, 0 to 1.</param>
    public BuildingPreview(Template template, string buildingName, float alpha)
    {
        Object = template.Instantiate();
        Piece = Object.Get<AnchoredBuilding>()!;
        (Piece.BuildingName, Piece.IsPreview) = (buildingName, true);
        Solid = Object.Get<Collider>()!;
        material = new() { Glow = 0.5f, Colour = tints.Green.WithAlpha(alpha) };
        material.ToFadeMode();
        foreach (var shown in Object.AllBelow<MeshRenderer>(inactiveToo: true))
            (shown.Material, shown.CastsShadow) = (material, false);
    }

    public SceneObject Object { get; }

    public AnchoredBuilding Piece { get; }

    public Collider Solid { get; }

    public void Place(Vector3 position, float yaw) =>
        (Object.Transform.Position, Object.Transform.Rotation) = (position, Maths.Yaw(yaw));

    /// <param name="stability">0 is red, 1 green.</param>
    /// <param name="light">1 as it is, 0 black.</param>
    public void Tint(float stability, float light = 1)
    {
        var (red, green, alpha) = (tints.Red, tints.Green, material.Colour.A);
        material.Colour = new(Maths.Lerp(red.R, green.R, stability) * light, Maths.Lerp(red.G, green.G, stability) * light,
            Maths.Lerp(red.B, green.B, stability) * light, alpha);
    }
}
