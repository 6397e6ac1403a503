using System.Numerics;
using Drelan.Kesh.Content.Effects;
using Drelan.Kesh.Content.Puppets;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Items;

/// <summary>Weapons, tools and shields as objects: in a hand, where they touch what they hit, and dropped on the ground.</summary>
public static class HeldThings
{
    /// <summary>What a blow with any of them leaves in the air.</summary>
    public const string Trail = "Hands/SwingTrail";

    /// <summary>What flies off a bow.</summary>
    public const string Arrow = "Hands/FlyingArrow";

    /// <summary>Metres by which a weapon reaches wider than it looks, so that a fair blow hits.</summary>
    private const float Reach = 0.25f;

    [TemplateFamily]
    public static IEnumerable<Template> All => SelectiveStringTagsContainer.WeaponTypes.SelectMany(weapon => new Template[]
    {
        new(InHand(weapon), t => Hold(t, HandItems.MeshOf(weapon), touches: weapon is not (WeaponType.StickBow or WeaponType.QualityBow))),
        new(OnGround(weapon), t => Drop(t, HandItems.MeshOf(weapon))),
    });

    public static string InHand(string weapon) => $"Hands/{ShortName(weapon)}InHand";

    public static string OnGround(string weapon) => $"Loot/{ShortName(weapon)}OnGround";

    private static string ShortName(string tag) => tag[(tag.LastIndexOf('/') + 1)..];

    [Template(Trail)]
    private static SceneObject LeaveTrail(TemplateBuilder t) => t.With<SwingTrail>();

    [Template(Arrow)]
    private static SceneObject MakeArrow(TemplateBuilder t) => t.Scaled(1.6f).Piece(HandItems.FlyingArrow);

    private static SceneObject Hold(TemplateBuilder t, Mesh? mesh, bool touches)
    {
        var (low, high) = mesh is null ? (new Vector3(-0.05f), new Vector3(0.05f, 0.05f, 0.15f)) : (mesh.Data.Low, mesh.Data.High);
        if (mesh is not null)
            t.Piece(mesh);
        if (!touches)
            return t.With<PlayerWeapon>();
        // On the weapon itself: only those who sit with a collider hear what it touches.
        return t
            .With<BoxCollider>(box =>
                (box.Size, box.Offset, box.IsTrigger, box.Enabled) = (high - low + new Vector3(Reach), (low + high) / 2, true, false))
            .With<PlayerWeapon>();
    }

    /// <summary>Lies flat and a little crooked, as if it had been thrown there.</summary>
    private static SceneObject Drop(TemplateBuilder t, Mesh? mesh) =>
        mesh is null ? t : t.Child("Thing", thing => thing.At(0, 0.05f, 0).Turned(35, 0, 90).Piece(mesh));
}
