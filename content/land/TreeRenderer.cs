using System.Numerics;

namespace Drelan.Kesh.Content.Land;

/// <summary>How the tree instances of one prototype are drawn and collide.</summary>
/// <param name="Meshes">The meshes to draw. Empty if other classes draw the prototype, as they do for grass.</param>
/// <param name="Trunk">Radius of the trunk in metres; 0 if players can walk through.</param>
public sealed record TreeLook(Mesh[] Meshes, float Scale, float Trunk)
{
    public static TreeLook Of(Template template)
    {
        var meshes = template.Model.AllBelow<MeshRenderer>(inactiveToo: true).Select(renderer => renderer.Mesh!);
        return new([.. meshes], template.Model.Transform.LocalScale.Y, template.Model.GetBelow<CapsuleCollider>()?.Radius ?? 0);
    }

    /// <summary>Height of the trunk in metres. Branches beside it don't count, such as that of a fallen log.</summary>
    public float Height { get; } = Trunk <= 0 ? 0 : Scale * Meshes[0].Data.Corners
        .Where(corner => Maths.Flat(corner.Position).Length() < Trunk).Max(corner => corner.Position.Y);

    /// <summary>Radius of the shade on the ground in metres; 0 for things that are too low to cast any.</summary>
    public float ShadeRadius { get; } = Meshes.Length == 0 || Meshes[0].Data.High.Y * Scale < 0.7f
        ? 0
        : MathF.Min((Meshes[0].Data.High.X - Meshes[0].Data.Low.X) * Scale * 0.55f, 5);

    /// <summary>Returns the distance in metres from which a mesh is no longer drawn. Small things vanish first.</summary>
    public float FarthestOf(Mesh mesh) => Math.Clamp((mesh.Data.High.Y - mesh.Data.Low.Y) * Scale * 90, 32, 600);
}

/// <summary>Draws everything that stands on one tile, mesh by mesh, and adds a collider for each trunk.</summary>
public sealed class TreeRenderer(IReadOnlyList<TreeLook> looks, Vector3 corner, Vector3 size)
{
    private const int TrunksTogether = 16;

    /// <summary>Height in metres up to which the trunks of tall trees are solid.</summary>
    private const float HighestTrunk = 3.5f;

    /// <summary>How deep trunks reach into the ground, in metres.</summary>
    private const float TrunkDepth = 0.5f;

    private readonly Dictionary<Mesh, InstanceField> fields = [];

    /// <summary>The instance that shows each part of each tree, by the index of the tree and the number of the part.</summary>
    private readonly Dictionary<(int Place, int Part), (InstanceField Field, int Number)> shown = [];

    private readonly Dictionary<int, CapsuleCollider> trunks = [];
    private readonly Dictionary<Template, TreeLook> laterLooks = [];
    private LandTerrain? terrain;
    private SceneObject? holder;
    private int held;

    /// <summary>Prepares what shows the trees. Works on any thread, and has to come before <see cref="PutOn"/>.</summary>
    public void Plant(IReadOnlyList<TreeInstance> trees)
    {
        for (var place = 0; place < trees.Count; place++)
            Show(place, trees[place], looks[trees[place].Prototype]);
        foreach (var field in fields.Values)
            field.Settle();
    }

    public void PutOn(LandTerrain ground)
    {
        terrain = ground;
        foreach (var field in fields.Values)
            ground.SceneObject.Add(field);
        foreach (var (place, part) in shown.Keys)
            if (part == 0)
                PutTrunk(place, ground.Trees[place], looks[ground.Trees[place].Prototype]);
        ground.TreeChanged += Change;
        ground.TreeMoved += Lift;
    }

    private void Lift(int place)
    {
        var height = terrain!.Trees[place].Position.Y * size.Y;
        for (var part = 0; shown.TryGetValue((place, part), out var there); part++)
            there.Field[there.Number] = there.Field[there.Number].AtHeight(height);
        if (trunks.TryGetValue(place, out var trunk))
            trunk.Offset = trunk.Offset with { Y = height + trunk.Height / 2 - TrunkDepth };
    }

    private void Change(int place, bool happensNow)
    {
        var tree = terrain!.Trees[place];
        var look = LookOf(tree);
        for (var part = 0; shown.Remove((place, part), out var before); part++)
        {
            before.Field.SetVisible(before.Number, false);
            if (happensNow && trunks.ContainsKey(place) && !look.Meshes.Contains(before.Field.Mesh))
                FallingTree.Let(terrain.SceneObject, before.Field.Mesh, before.Field[before.Number]);
        }
        if (trunks.Remove(place, out var trunk))
            trunk.Destroy();
        if (tree.IsHidden)
            return;
        Show(place, tree, look);
        PutTrunk(place, tree, look);
    }

    private void Show(int place, in TreeInstance tree, TreeLook look)
    {
        if (tree.IsHidden)
            return;
        var instance = new FieldInstance(
            corner + tree.Position * size, tree.Scale * look.Scale, tree.Yaw, new Color(tree.Tint, tree.Tint, tree.Tint));
        for (var part = 0; part < look.Meshes.Length; part++)
        {
            var field = FieldOf(look.Meshes[part], look);
            shown.Add((place, part), (field, field.Add(instance)));
        }
    }

    private void PutTrunk(int place, TreeInstance tree, TreeLook look)
    {
        if (look.Trunk <= 0)
            return;
        // Each collider listens to its object. With hundreds on one object, adding and removing them is slow, so that only a few share one.
        if (holder is null || ++held % TrunksTogether == 0)
        {
            holder = new SceneObject("Trunks") { Tag = ObjectTags.Scenery };
            holder.SetParent(terrain!.SceneObject, keepWorldPose: false);
        }
        var height = Math.Min(look.Height * tree.Scale, HighestTrunk) + TrunkDepth;
        trunks.Add(place, holder.Add<CapsuleCollider>(trunk =>
            (trunk.Offset, trunk.Radius, trunk.Height) =
                (tree.Position * size + Vector3.UnitY * (height / 2 - TrunkDepth), look.Trunk * look.Scale * tree.Scale, height)));
    }

    private InstanceField FieldOf(Mesh mesh, TreeLook look)
    {
        if (fields.TryGetValue(mesh, out var field))
            return field;
        var farthest = look.FarthestOf(mesh);
        field = new() { Mesh = mesh, Farthest = farthest, CastsShadow = farthest > 60, IsReflected = farthest > 100 };
        fields.Add(mesh, field);
        terrain?.SceneObject.Add(field);
        return field;
    }

    private TreeLook LookOf(in TreeInstance tree)
    {
        if (tree.Prototype < looks.Count)
            return looks[tree.Prototype];
        var template = terrain!.Prototypes[tree.Prototype];
        if (!laterLooks.TryGetValue(template, out var look))
            laterLooks.Add(template, look = TreeLook.Of(template));
        return look;
    }
}
