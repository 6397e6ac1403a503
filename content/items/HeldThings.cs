using System.Numerics;
using Drelan.Kesh.Content.Effects;
using Drelan.Kesh.Content.Puppets;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Items;

/// <summary>The templates of weapons, tools and shields: in a hand, where they touch what they hit, and dropped on the ground.</summary>
public static class HeldThings
{
    /// <summary>Template of the trail that a swung weapon leaves in the air.</summary>
    public const string Trail = "Hands/SwingTrail";

    /// <summary>Template of an arrow in flight.</summary>
    public const string Arrow = "Hands/FlyingArrow";

    /// <summary>How much wider a weapon's collider is than its mesh, in metres, so that a fair blow hits.</summary>
    private const float ColliderMargin = 0.25f;

    /// <summary>How far the collider of a fist or knife reaches from the hand in each direction, in metres, without the margin.</summary>
    private const float ShortReach = 0.3f;

    [TemplateFamily]
    public static IEnumerable<Template> All => SelectiveStringTagsContainer.WeaponTypes.SelectMany(weapon => new Template[]
    {
        new(InHand(weapon), t => HandItems.UnstrungBow(weapon) is var (bow, halfString)
            ? t.Piece(bow).With<PlayerWeapon>().With<BowString>(made => made.HalfLength = halfString)
            : Hold(t, HandItems.MeshOf(weapon))),
        new(OnGround(weapon), t => Drop(t, HandItems.MeshOf(weapon))),
    });

    public static string InHand(string weapon) => $"Hands/{ShortName(weapon)}InHand";

    public static string OnGround(string weapon) => $"Loot/{ShortName(weapon)}OnGround";

    private static string ShortName(string tag) => tag[(tag.LastIndexOf('/') + 1)..];

    [Template(Trail)]
    private static SceneObject LeaveTrail(TemplateBuilder t) => t.With<SwingTrail>();

    [Template(Arrow)]
    private static SceneObject MakeArrow(TemplateBuilder t) => t.Scaled(1.6f).Piece(HandItems.FlyingArrow);

    private static SceneObject Hold(TemplateBuilder t, Mesh? mesh)
    {
        var (low, high) = mesh is null ? default : (mesh.Data.Low, mesh.Data.High);
        // Fists and knives touch more than they seem to, as they have to reach creatures that the blow before has pushed away.
        if (high.Z < ShortReach)
            (low, high) = (Vector3.Min(low, new(-ShortReach)), Vector3.Max(high, new(ShortReach)));
        if (mesh is not null)
            t.Piece(mesh);
        // The collider is on the weapon's own object, as only components of that object are told what it touches.
        return t
            .With<BoxCollider>(box =>
                (box.Size, box.Offset, box.IsTrigger, box.Enabled) =
                    (high - low + new Vector3(ColliderMargin), (low + high) / 2, true, false))
            .With<PlayerWeapon>();
    }

    /// <summary>Builds a weapon that lies flat and a little crooked, as if it had been thrown to the ground.</summary>
    private static SceneObject Drop(TemplateBuilder t, Mesh? mesh) =>
        mesh is null ? t : t.Child("Thing", thing => thing.At(0, 0.05f, 0).Turned(35, 0, 90).Piece(mesh));
}
