using System.Numerics;
using Drelan.Kesh.Content.Meshes;
using Drelan.Kesh.Content.Sounds;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Land;

/// <summary>Landmarks by which players find their way. None of them can be gathered.</summary>
public static class Landmarks
{
    private static readonly Mesh standingStone = new(mesh =>
    {
        mesh.ColourSpread = 0.08f;
        var stone = Mix(Palette.Stone, Palette.Scree, 0.45f) * 1.2f;
        // Each ring of the stone is a little off centre, because nobody has hewn it.
        mesh.Loft(
            [
                new(Vec(0.05f, -0.4f, 0), 0.8f, 0.56f, Palette.Moss * 0.75f),
                new(Vec(0, 0.25f, 0.03f), 0.72f, 0.46f, Mix(stone, Palette.Moss, 0.5f)),
                new(Vec(-0.05f, 0.9f, 0), 0.62f, 0.42f, stone * 0.95f), new(Vec(0.08f, 1.55f, -0.03f), 0.64f, 0.38f, stone),
                new(Vec(0.16f, 2.2f, 0.04f), 0.5f, 0.34f, stone * 1.05f), new(Vec(0.3f, 2.62f, 0.05f), 0.3f, 0.24f, stone * 1.1f),
            ], 6, 0.35f);
        mesh.Ball(Vec(0.5f, 0.05f, -0.35f), Vec(0.34f, 0.22f, 0.28f), 1, 0.15f, up => up.Y > 0.6f ? Palette.Moss : stone * 0.9f);
        mesh.Ball(Vec(0.28f, 2.66f, 0.05f), Vec(0.24f, 0.08f, 0.2f), 1, 0.2f, _ => Palette.Moss);
        // A sun sign, which was cut in and painted long ago.
        mesh.Glow = 220;
        for (var i = 0; i < 8; i++)
        {
            var ray = Vec(MathF.Cos(i * 0.785f), MathF.Sin(i * 0.785f), 0);
            mesh.Log(Vec(0.06f, 1.45f, -0.41f) + ray * 0.09f, Vec(0.06f, 1.45f, -0.41f) + ray * 0.23f, 0.017f, 0.012f, 4, Palette.Red);
        }
    }, 101);

    private static readonly Mesh fallenGiant = new(mesh =>
    {
        ref var random = ref mesh.Random;
        mesh.ColourSpread = 0.08f;
        var bark = Mix(Palette.OakBark, Palette.LogDark, 0.4f);
        ReadOnlySpan<Vector3> trunk =
            [Vec(-7.4f, 1, 0), Vec(-4, 0.92f, 0.25f), Vec(-0.5f, 0.8f, 0.35f), Vec(3, 0.72f, 0.65f), Vec(6.6f, 0.85f, 1.3f)];
        for (var i = 0; i + 1 < trunk.Length; i++)
            mesh.Log(trunk[i], trunk[i + 1], 1.12f - i * 0.16f, 0.98f - i * 0.17f, 11, bark, i == 3 ? Palette.LogCut * 0.7f : null, 0,
                i * 0.3f, 0.07f);
        // The plate of earth and roots that came up with the tree.
        mesh.Ball(Vec(-7.7f, 1.2f, 0), Vec(0.5f, 1.75f, 1.9f), 2, 0.12f, up =>
            Mix(Palette.Mud * 0.8f, Palette.Thicket, Math.Clamp(up.Y, 0, 1)));
        for (var i = 0; i < 17; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * 0.37f + random.Spread(0.15f));
            var elbow = Vec(-7.95f, 1.2f + sine * 1.7f, cosine * 1.8f);
            mesh.Log(Vec(-7.5f, 1.15f + sine * 0.7f, cosine * 0.7f), elbow, 0.27f, 0.14f, 6, bark * 0.9f);
            mesh.Log(elbow,
                elbow + Vec(-random.Between(0.1f, 0.7f), sine * random.Between(0.3f, 0.8f) - 0.15f, cosine * random.Between(0.3f, 0.8f)),
                0.14f, 0.03f, 5, bark * 0.85f);
        }
        for (var i = 0; i < 6; i++)
        {
            var root = Vec(1.4f + i, 1.1f, 0.6f + i * 0.1f);
            var elbow = root + Vec(0.8f, i % 3 == 0 ? 1.3f : 0.35f, i % 2 == 0 ? 1.5f : -1.5f);
            mesh.Log(root, elbow, 0.2f, 0.11f, 6, bark);
            mesh.Log(elbow, elbow + Vec(1, random.Between(0.1f, 0.8f), i % 2 == 0 ? 0.7f : -0.7f), 0.11f, 0.04f, 5, bark, Palette.LogCut);
            mesh.Log(elbow, elbow + Vec(0.2f, random.Between(0.4f, 0.9f), 0.3f), 0.07f, 0.02f, 4, bark);
        }
        for (var i = 0; i < 26; i++)
            mesh.Ball(
                Vec(-6.8f + i * 0.5f, 1.93f - i * 0.022f, i * 0.04f + random.Spread(0.4f)),
                Vec(random.Between(0.4f, 0.8f), 0.13f, random.Between(0.3f, 0.6f)), 1, 0.22f,
                up => Mix(Palette.Moss * 0.65f, Palette.BushLight * 0.9f, up.Y * 0.5f));
        mesh.Glow = 120;
        for (var i = 0; i < 12; i++)
            mesh.Ball(Vec(-5 + i * 0.35f, 0.75f + i % 3 * 0.22f, -0.95f + i * 0.035f), Vec(0.2f, 0.05f, 0.16f), 1, 0.1f, up =>
                up.Y > 0 ? Palette.Ochre : Palette.Linen);
    }, 102);

    private static readonly Mesh ribbons = new(mesh =>
    {
        // Strips of cloth that travellers have tied to the oak.
        (mesh.Flex, mesh.FlexHeight) = (0.5f, 3);
        for (var i = 0; i < 26; i++)
        {
            var place = FlowerMeshes.Around(i * 2.4f, 0.44f) + Vec(0, 1.25f + i % 4 * 0.12f, 0);
            var (color, side) = ((i % 4) switch { 0 => Palette.Red, 1 => Palette.Linen, 2 => Palette.Ochre, _ => Palette.Blue },
                FlowerMeshes.Around(i * 2.4f + 1.57f, 0.028f));
            var end = place + FlowerMeshes.Around(i * 2.4f, 0.05f) - Vec(0, 0.34f + i % 3 * 0.09f, 0);
            mesh.SoftTriangle(place - side, place + side, end + side, color, color, color * 0.8f, FlowerMeshes.Around(i * 2.4f, 1));
            mesh.SoftTriangle(place - side, end + side, end - side, color, color * 0.8f, color * 0.8f, FlowerMeshes.Around(i * 2.4f, 1));
        }
    }, 103) { TwoSided = true, Outline = 0.4f };

    private static readonly Vector3 lamp = Vec(-0.46f, 1.5f, 0);

    private static readonly Mesh waymark = new(mesh =>
    {
        var wood = Mix(Palette.Log, Palette.PlankGrey, 0.4f);
        mesh.Log(Vec(0, -0.3f, 0), Vec(0.03f, 1.75f, 0), 0.11f, 0.1f, 7, wood, Palette.LogCut);
        mesh.Log(Vec(0.03f, 1.75f, 0), Vec(0.03f, 2.02f, 0), 0.16f, 0.02f, 7, Palette.ThatchDark);
        mesh.Box(Vec(0.34f, 1.42f, 0), Vec(0.36f, 0.085f, 0.025f), Palette.Plank);
        mesh.Box(Vec(-0.2f, 1.16f, 0), Vec(0.32f, 0.08f, 0.025f), Palette.Plank * 1.1f);
        mesh.Glow = 160;
        mesh.Log(Vec(0.03f, 1.58f, 0), Vec(0.03f, 1.63f, 0), 0.113f, 0.113f, 7, Palette.Red);
        mesh.Glow = 0;
        for (var i = 0; i < 5; i++)
            mesh.Ball(FlowerMeshes.Around(i * 1.3f, 0.24f), Vec(0.14f, 0.1f + i % 2 * 0.04f, 0.12f), 1, 0.2f, up =>
                up.Y > 0.5f ? Palette.Moss : Palette.Stone);
        // A lamp for players who travel at night.
        mesh.Log(Vec(0.03f, 1.66f, 0), lamp + Vec(-0.04f, 0.26f, 0), 0.032f, 0.024f, 5, wood, Palette.LogCut);
        mesh.Log(lamp + Vec(0, 0.25f, 0), lamp + Vec(0, 0.12f, 0), 0.009f, 0.009f, 4, Palette.LogDark);
        mesh.Log(lamp + Vec(0, 0.1f, 0), lamp + Vec(0, 0.18f, 0), 0.11f, 0.02f, 4, Palette.LogDark);
        mesh.Box(lamp - Vec(0, 0.11f, 0), Vec(0.075f, 0.014f, 0.075f), Palette.LogDark);
        for (var i = 0; i < 4; i++)
        {
            var corner = Vec(i % 2 == 0 ? 0.062f : -0.062f, 0, i < 2 ? 0.062f : -0.062f);
            mesh.Log(lamp + corner - Vec(0, 0.1f, 0), lamp + corner + Vec(0, 0.11f, 0), 0.01f, 0.01f, 4, Palette.LogDark);
        }
        mesh.Glow = 255;
        mesh.Box(lamp, Vec(0.045f, 0.085f, 0.045f), Color.Hex("FFC46A"));
    }, 104);

    private static readonly Mesh pier = new(mesh =>
    {
        for (var i = 0; i < 15; i++)
            mesh.Box(Vec(mesh.Random.Spread(0.05f), 0.42f, i * 0.34f), Vec(0.72f, 0.03f, 0.15f),
                Mix(Palette.Plank, Palette.PlankGrey, mesh.Random.Next()));
        for (var i = 0; i < 4; i++)
            foreach (var side in Sides)
                mesh.Log(Vec(side * 0.66f, -2, i * 1.55f), Vec(side * 0.66f, 0.62f + i % 2 * 0.16f, i * 1.55f), 0.075f, 0.07f, 6,
                    Palette.LogDark, Palette.LogCut);
    }, 105);

    private static readonly Mesh deadTree = new(mesh =>
    {
        ref var random = ref mesh.Random;
        var bark = Color.Hex("4A4440");
        mesh.Log(Vec(0, -0.3f, 0), Vec(0.25f, 3.1f, 0.1f), 0.34f, 0.2f, 7, bark, null, 0, 0, 0.1f);
        mesh.Log(Vec(0.25f, 3.1f, 0.1f), Vec(-0.15f, 5.4f, 0.3f), 0.2f, 0.05f, 6, bark, Palette.LogDark);
        for (var i = 0; i < 9; i++)
        {
            var root = Vec(0.2f - i * 0.03f, 1.9f + i * 0.36f, 0.1f + i * 0.02f);
            var elbow = root + FlowerMeshes.Around(i * 2.4f, random.Between(0.7f, 1.2f)) + Vec(0, random.Between(0.1f, 0.7f), 0);
            mesh.Log(root, elbow, 0.085f, 0.045f, 5, bark);
            foreach (var side in Sides)
                mesh.Log(elbow, elbow + FlowerMeshes.Around(i * 2.4f + side * 0.7f, 0.75f) + Vec(0, random.Between(-0.2f, 0.6f), 0),
                    0.04f, 0.01f, 4, bark);
        }
    }, 106);

    /// <summary>New leaves and blossoms for a dead tree, around the middle of its crown.</summary>
    private static readonly Mesh newLeaves = new((mesh, detail) =>
    {
        (mesh.Flex, mesh.FlexHeight) = (0.25f, 3);
        var (leaves, size) = detail == 0 ? (60, 0.26f) : (14, 0.6f);
        for (var i = 0; i < 9; i++)
        {
            var tuft = FlowerMeshes.Around(i * 2.4f, 1.3f - i * 0.07f) + Vec(0, i * 0.36f - 1.2f, 0);
            var wide = Vec(0.8f, 0.6f, 0.8f);
            mesh.Leaves(tuft, wide, leaves, size, Palette.BushDark, Palette.BirchLight, default, 0.3f, -1);
            mesh.Leaves(tuft, wide * 1.1f, leaves / 2, size * 0.6f, Color.Hex("E8B8C4"), Palette.Linen, default, 0.1f, -1);
        }
    }, 107, 40) { TwoSided = true, Outline = 0.4f };

    /// <summary>A tree in Vizuv's pond. It turns green again when the water is clear.</summary>
    [Template("Land/DeadTree")]
    public static SceneObject DeadTree(TemplateBuilder t) => Solid(SeenThrough(t, deadTree)
        .Child("Leaves", leaves => SeenThrough(leaves.At(0, 3.6f, 0.1f), newLeaves).With<ClearWaterPlant>()), 0.3f, 4);

    /// <summary>A spruce that is too old and too tough for any axe.</summary>
    [Template("Land/OldSpruce")]
    public static SceneObject OldSpruce(TemplateBuilder t) => Solid(SeenThrough(t, Spruce.Kinds[1]).Scaled(1.25f), 0.3f, 4);

    [Template("Land/Idol")]
    public static SceneObject IdolHill(TemplateBuilder t) => Solid(t.Piece(Meshes.Idol.Mesh).Scaled(2.7f), 0.45f, 3.4f);

    [Template("Land/StandingStone")]
    public static SceneObject StandingStone(TemplateBuilder t) => Solid(t.Piece(standingStone), 0.5f, 3);

    [Template("Land/OldOak")]
    public static SceneObject OldOak(TemplateBuilder t) =>
        Solid(SeenThrough(t, Oak.Old).Scaled(2.1f).Child("Ribbons", o => o.Piece(ribbons)), 0.5f, 4);

    [Template("Land/FallenGiant")]
    public static SceneObject FallenGiant(TemplateBuilder t) => t.Piece(fallenGiant).Child(
        "Trunk", o => o.Firm().At(-0.2f, 0.7f, 0.45f).Turned(-3.5f).With<BoxCollider>(box => box.Size = new(14.6f, 1.5f, 1.4f))
            .With<Surface>(bark => bark.Footing = Footing.Wood));

    [Template("Land/Waymark")]
    public static SceneObject Waymark(TemplateBuilder t) => Solid(
        SeenThrough(t, waymark).With<FlameLight>(light =>
            (light.Strength, light.Radius, light.Offset, light.Flicker) = (0.24f, 9, lamp, 0.05f)), 0.13f, 2);

    [Template("Land/Pier")]
    public static SceneObject Pier(TemplateBuilder t) => t.Piece(pier).Child(
        "Boards", o => o.Firm().At(0, 0.4f, 2.4f).With<BoxCollider>(box => box.Size = new(1.45f, 0.1f, 5.1f))
            .With<Surface>(top => top.Footing = Footing.Wood));

    [Template("Land/OldWell")]
    public static SceneObject OldWell(TemplateBuilder t) => Solid(t.Piece(Well.Mesh), 0.9f, 2);

    [Template("Land/Haystack")]
    public static SceneObject Haystack(TemplateBuilder t) => Solid(t.Piece(Stores.Haystack), 1.1f, 2.4f);

    [Template("Land/WattleFence")]
    public static SceneObject WattleFence(TemplateBuilder t) => t.Piece(Fences.Wattle);

    [Template("Land/OldFire")]
    public static SceneObject OldFire(TemplateBuilder t) => t.Piece(Campfire.Place);

    /// <summary>Shows a tree that dissolves where it would hide the player, like the trees of the forest.</summary>
    private static ObjectBuilder SeenThrough(ObjectBuilder t, Mesh mesh) =>
        t.With<MeshRenderer>(tree => (tree.Mesh, tree.Dissolves) = (mesh, true));

    /// <summary>
    /// Adds a collider. Things as thin as a pole are not marked as firm: nobody stands on them, and the camera can ignore them.
    /// </summary>
    private static SceneObject Solid(ObjectBuilder t, float radius, float height) =>
        (radius < 0.4f ? t.Tagged(ObjectTags.Scenery) : t.Firm()).With<CapsuleCollider>(
            trunk => (trunk.Radius, trunk.Height, trunk.Offset) = (radius, height + radius, Vector3.UnitY * (height / 2)));
}
