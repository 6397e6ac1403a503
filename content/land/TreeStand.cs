using System.Numerics;

namespace Drelan.Kesh.Content.Land;

/// <summary>How the tree instances of one prototype are drawn and bumped into.</summary>
/// <param name="Mesh">None for what is drawn by others, such as grass.</param>
/// <param name="Trunk">Radius of the trunk in metres; 0 lets everybody through.</param>
public sealed record TreeLook(Mesh? Mesh, float Scale, float Trunk)
{
    public static TreeLook Of(Template template) => new(
        template.Model.GetBelow<MeshRenderer>()?.Mesh, template.Model.Transform.LocalScale.Y, template.Model.GetBelow<CapsuleCollider>()?.Radius ?? 0);

    /// <summary>Small things vanish first.</summary>
    public float Farthest => Mesh is null ? 0 : Math.Clamp((Mesh.Data.High.Y - Mesh.Data.Low.Y) * 90, 45, 600);
}

/// <summary>Draws everything that stands on one tile, a mesh at a time, and puts a trunk into each tree.</summary>
public sealed class TreeStand(IReadOnlyList<TreeLook> looks, Vector3 corner, Vector3 size)
{
    private readonly Dictionary<Mesh, InstanceField> fields = [];
    private readonly List<(Vector3 Foot, float Radius)> trunks = [];
    private readonly Dictionary<Template, TreeLook> laterLooks = [];
    private SceneObject? ground;

    public void Plant(IReadOnlyList<TreeInstance> trees) => Plant(trees, index => looks[index]);

    /// <summary>The same, when the terrain has got prototypes of its own.</summary>
    public void Plant(IReadOnlyList<TreeInstance> trees, IReadOnlyList<Template> prototypes) =>
        Plant(trees, index => index < looks.Count ? looks[index] : LookOf(prototypes[index]));

    public void PutOn(SceneObject terrain)
    {
        ground = terrain;
        foreach (var field in fields.Values)
            ground.Add(field);
        PutTrunks();
    }

    private void Plant(IReadOnlyList<TreeInstance> trees, Func<int, TreeLook> lookOf)
    {
        foreach (var field in fields.Values)
            field.Clear();
        trunks.Clear();
        foreach (var tree in trees)
        {
            var look = lookOf(tree.Prototype);
            if (look.Mesh is null)
                continue;
            var place = corner + tree.Position * size;
            FieldOf(look).Add(new(place, tree.Scale * look.Scale, tree.Yaw, new Color(tree.Tint, tree.Tint, tree.Tint)));
            if (look.Trunk > 0)
                trunks.Add((place, look.Trunk * tree.Scale));
        }
        PutTrunks();
    }

    private InstanceField FieldOf(TreeLook look)
    {
        if (fields.TryGetValue(look.Mesh!, out var field))
            return field;
        field = new() { Mesh = look.Mesh!, Farthest = look.Farthest, CastsShadow = look.Farthest > 60, IsReflected = look.Farthest > 100 };
        fields.Add(look.Mesh!, field);
        ground?.Add(field);
        return field;
    }

    private TreeLook LookOf(Template template)
    {
        if (!laterLooks.TryGetValue(template, out var look))
            laterLooks.Add(template, look = TreeLook.Of(template));
        return look;
    }

    private void PutTrunks()
    {
        if (ground is null)
            return;
        var old = ground.Child("Trunks");
        old?.DestroyNow();
        var holder = new SceneObject("Trunks");
        foreach (var (foot, radius) in trunks)
            holder.Add<CapsuleCollider>(trunk => (trunk.Offset, trunk.Radius, trunk.Height) = (foot - corner + Vector3.UnitY * 1.5f, radius, 4));
        holder.SetParent(ground, keepWorldPose: false);
    }
}
