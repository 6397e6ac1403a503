using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>
/// The meshes and clips of weapons, tools and shields. The grip is at the origin, the shaft runs along z and the edge looks down,
/// so a mesh fits below the object of a hand as it is.
/// </summary>
public static class HandItems
{
    /// <summary>An arrow in flight. The streak behind it makes it visible.</summary>
    public static readonly Mesh FlyingArrow = Make(mesh =>
    {
        Bows.Arrow(mesh, 0x3f4148, 0xefe6d2);
        mesh.Paint(0xfff4dc).Tube(4, [new(0, 0, -0.3f), new(0, 0, -0.5f), new(0, 0, -1)], [0.006f, 0.016f, 0.002f]);
    });

    /// <summary>A bowstring of one metre along the z axis.</summary>
    public static readonly Mesh String = Make(Bows.String);

    private static readonly Dictionary<string, Mesh> meshes = new()
    {
        [WeaponType.StoneAxe] = Make(Tools.StoneAxe),
        [WeaponType.FlintAxe] = Make(Tools.FlintAxe),
        [WeaponType.Pick] = Make(Tools.Pick),
        [WeaponType.StoneKnife] = Make(mesh => Blades.Knife(mesh, 0x8c8c88, 0xa9aaa6)),
        [WeaponType.FlintKnife] = Make(mesh => Blades.Knife(mesh, 0x3f4148, 0x6b6f78)),
        [WeaponType.Sword] = Make(Blades.Sword),
        [WeaponType.WoodenSpear] = Make(Spears.Wooden),
        [WeaponType.StoneSpear] = Make(mesh => Spears.Headed(mesh, 0x94958f, 0xb4b5af)),
        [WeaponType.FlintSpear] = Make(mesh => Spears.Headed(mesh, 0x3f4148, 0x72767f)),
        [WeaponType.BoneSpear] = Make(mesh => Spears.Headed(mesh, 0xe2d8bd, 0xf4eddb)),
        [WeaponType.WoodenClub] = Make(Clubs.Wooden),
        [WeaponType.Mace] = Make(Clubs.Mace),
        [WeaponType.StickBow] = Make(mesh => Bows.Stick(mesh, strung: true)),
        [WeaponType.QualityBow] = Make(mesh => Bows.Quality(mesh, strung: true)),
        [WeaponType.WoodenArrows] = Make(mesh => Bows.Arrows(mesh, 0xa9814e)),
        [WeaponType.FlintArrows] = Make(mesh => Bows.Arrows(mesh, 0x3f4148)),
        [WeaponType.BranchShield] = Make(Shields.Branches),
        [WeaponType.BoardShield] = Make(Shields.Boards),
        [WeaponType.Shield] = Make(Shields.Iron),
    };

    /// <summary>The bows without their strings, which <see cref="BowString"/> adds while an archer holds them.</summary>
    private static readonly Dictionary<string, (Mesh Mesh, float HalfString)> unstrung = new()
    {
        [WeaponType.StickBow] = (Make(mesh => Bows.Stick(mesh, strung: false)), Bows.StickHalf),
        [WeaponType.QualityBow] = (Make(mesh => Bows.Quality(mesh, strung: false)), Bows.QualityHalf),
    };

    private static readonly Dictionary<string, ClipSet> clips = new()
    {
        [WeaponType.Fist] = WeaponClips.Fist,
        [WeaponType.StoneAxe] = WeaponClips.Axe,
        [WeaponType.FlintAxe] = WeaponClips.Axe,
        [WeaponType.Pick] = WeaponClips.Axe,
        [WeaponType.StoneKnife] = WeaponClips.Blade,
        [WeaponType.FlintKnife] = WeaponClips.Blade,
        [WeaponType.Sword] = WeaponClips.Blade,
        [WeaponType.WoodenSpear] = WeaponClips.Spear,
        [WeaponType.StoneSpear] = WeaponClips.Spear,
        [WeaponType.FlintSpear] = WeaponClips.Spear,
        [WeaponType.BoneSpear] = WeaponClips.Spear,
        [WeaponType.WoodenClub] = WeaponClips.Club,
        [WeaponType.Mace] = WeaponClips.Club,
        [WeaponType.StickBow] = WeaponClips.Bow,
        [WeaponType.QualityBow] = WeaponClips.Bow,
    };

    /// <summary>Returns the mesh of a weapon, or null for bare fists.</summary>
    public static Mesh? MeshOf(string weapon) => meshes.GetValueOrDefault(weapon);

    /// <summary>Returns a bow without its string, and half the length of that string in metres. Null for other weapons.</summary>
    public static (Mesh Mesh, float HalfString)? UnstrungBow(string weapon) => unstrung.TryGetValue(weapon, out var bow) ? bow : null;

    /// <summary>Returns the clips for carrying and using a weapon, or null for shields and arrows, which change nothing.</summary>
    public static ClipSet? ClipsOf(string weapon) => clips.GetValueOrDefault(weapon);

    private static Mesh Make(Action<FigureBuilder> build) => new(mesh =>
    {
        var builder = new FigureBuilder();
        build(builder);
        builder.CopyTo(mesh);
    });
}
