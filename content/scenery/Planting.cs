using System.Numerics;
using Drelan.Kesh.Content.Meshes;

namespace Drelan.Kesh.Content.Scenery;

/// <summary>Puts plants and things on the ground, and darkens the ground below them.</summary>
internal sealed class Planting(SceneBuilder scene, MeadowLand land)
{
    private readonly Dictionary<Mesh, InstanceField> fields = [];
    private SeededRandom random = new(42);

    public ref SeededRandom Random => ref random;

    /// <summary>Sets how all plants with these meshes are drawn. Others are drawn at any distance.</summary>
    public void Declare(IEnumerable<Mesh> meshes, float farthest, bool shadow = true, bool reflected = true, bool grass = false)
    {
        foreach (var mesh in meshes)
        {
            var field = Field(mesh);
            (field.Farthest, field.CastsShadow, field.IsReflected, field.MayThinOut) = (farthest, shadow, reflected, grass);
        }
    }

    /// <summary>Adds a plant that stands on the ground, with a random rotation.</summary>
    public void Plant(Mesh mesh, float x, float z, float scale, float lift = 0, Color? tint = null) =>
        Field(mesh).Add(new(new(x, MeadowLand.Height(x, z) + lift, z), scale, random.Next() * 360, tint));

    public void PlantAt(Mesh mesh, Vector3 place, float scale, Color? tint = null) =>
        Field(mesh).Add(new(place, scale, random.Next() * 360, tint));

    public void Tree(Mesh mesh, float x, float z, float scale)
    {
        var tint = new Color(1 + random.Spread(0.07f), 1 + random.Spread(0.05f), 1 + random.Spread(0.07f));
        Plant(mesh, x, z, scale, -0.05f, tint);
        var (radius, strength) = mesh == Oak.Kinds[0] || mesh == Oak.Kinds[1] ? (4.2f, 0.75f)
            : Birch.Kinds.Contains(mesh) ? (2.2f, 0.45f)
            : (2.6f, 0.75f);
        land.Shade.Add(x, z, radius * scale, strength);
    }

    public void Bush(Mesh mesh, float x, float z, float scale)
    {
        Plant(mesh, x, z, scale);
        land.Shade.Add(x, z, 0.95f * scale, 0.45f);
    }

    public void Boulder(int kind, float x, float z, float scale)
    {
        Plant(Stones.Boulders[kind], x, z, scale);
        land.Shade.Add(x, z, 0.9f * scale, 0.4f);
    }

    /// <summary>Adds a thing as an object of its own.</summary>
    /// <param name="yaw">Turn in degrees.</param>
    public SceneObject Put(string name, Mesh mesh, float x, float z, float yaw = 0, float scale = 1, float shade = 0, float lift = 0)
    {
        var thing = new SceneObject(name);
        scene.Object(thing, made => made.At(x, MeadowLand.Height(x, z) + lift, z).Turned(yaw).Scaled(scale).Piece(mesh));
        if (shade > 0)
            land.Shade.Add(x, z, shade, 0.4f);
        return thing;
    }

    private InstanceField Field(Mesh mesh)
    {
        if (fields.TryGetValue(mesh, out var known))
            return known;
        var plants = new SceneObject("Plants");
        scene.Object(plants);
        return fields[mesh] = plants.Add<InstanceField>(field => field.Mesh = mesh);
    }
}
