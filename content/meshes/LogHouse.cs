using System.Numerics;

namespace Drelan.Kesh.Content.Meshes;

public sealed class LogHouse
{
    public static readonly LogHouse Red = new(1, new(6.6f, 5.2f, Thatched: true, Palette.Red));
    public static readonly LogHouse Long = new(2, new(7.6f, 5.4f, Thatched: false, Palette.Blue));
    public static readonly LogHouse Small = new(3, new(5.2f, 4.6f, Thatched: true, Palette.Blue));

    private LogHouse(uint seed, HousePlan plan)
    {
        ChimneyTop = plan.ChimneyTop;
        Mesh = new((mesh, detail) => Build(mesh, plan with { Simple = detail > 0 }), seed, 40);
    }

    public Mesh Mesh { get; }

    /// <summary>The point from which smoke rises, in the house's own space.</summary>
    public Vector3 ChimneyTop { get; }

    private static void Build(MeshBuilder mesh, HousePlan plan)
    {
        new HouseWalls(mesh, plan).Build();
        new HouseRoof(mesh, plan).Build();
        new HouseOpenings(mesh, plan).Build();
    }
}
