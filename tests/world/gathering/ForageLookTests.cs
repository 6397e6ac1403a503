using System.Numerics;
using Drelan.Kesh.Content.Land;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.World.Gathering;

public sealed class ForageLookTests
{
    /// <summary>Height in metres above which a plant is noticed for its size.</summary>
    private const float Knee = 0.6f;

    /// <summary>
    /// Area in square centimetres, on all sides together. With less, the plant is only a speck in the grass from ten metres away.
    /// </summary>
    private const float Enough = 700;

    [Fact]
    public void Forage_is_easy_to_tell_from_grass_and_daisies() => Faults.None(
        from growth in Growths.All
        where growth.IsForage || growth.IsSource
        let look = GrowthLook.Of(growth.Tag, growth.Variant)
        where look.Full.Max(mesh => mesh.Data.High.Y) * look.Scale < Knee
        let striking = look.Full.Sum(Striking) * look.Scale * look.Scale
        where striking < Enough
        select $"{growth.TemplateName}: {striking:0} cm²");

    [Theory]
    [InlineData(TerrainTreeType.Bush, false)]
    [InlineData(TerrainTreeType.Wolfberry, true)]
    [InlineData(TerrainTreeType.Honeysuckle, true)]
    public void Only_bushes_that_give_berries_show_them(string tag, bool haveBerries) => Assert.All(
        Growths.All.Where(growth => growth.Tag == tag), growth =>
            Assert.Equal(haveBerries, GrowthLook.Of(tag, growth.Variant).Full.Sum(Striking) > 0));

    [Fact]
    public void High_grass_towers_above_the_herbs_that_only_decorate_the_meadow()
    {
        var grass = GrowthLook.Of(TerrainTreeType.HighGrass, 1);
        Assert.All([MeadowMeshes.Tansy, MeadowMeshes.Willowherb], herb =>
            Assert.True(grass.Full.Max(mesh => mesh.Data.High.Y) * grass.Scale > herb.Data.High.Y * 1.5f));
        // The stubble doesn't look as if there were still something to harvest.
        Assert.True(grass.Empty.Max(mesh => mesh.Data.High.Y) * grass.Scale < Knee);
    }

    /// <summary>Returns the area that is neither green nor white.</summary>
    private static float Striking(Mesh mesh)
    {
        var (corners, faces, area) = (mesh.Data.Corners, mesh.Data.Shape.Indices, 0f);
        for (var i = 0; i < faces.Length; i += 3)
        {
            var (a, b, c) = (corners[(int)faces[i]], corners[(int)faces[i + 1]], corners[(int)faces[i + 2]]);
            var isGreen = a.Green > Math.Max(a.Red, a.Blue) + 10;
            var isWhite = a.Red > 195 && Math.Min(a.Green, a.Blue) > 150;
            if (!isGreen && !isWhite)
                area += Vector3.Cross(b.Position - a.Position, c.Position - a.Position).Length() / 2;
        }
        return area * 10_000;
    }
}
