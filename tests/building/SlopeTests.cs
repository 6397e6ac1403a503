using Drelan.Kesh.Content.Building;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Building;

public sealed class SlopeTests
{
    /// <summary>Metres that the ground falls for each metre along, on a hillside where players still camp.</summary>
    private const float Slope = 0.25f;

    [Theory]
    [InlineData(BuildingType.Bonfire)]
    [InlineData(BuildingType.CampingBed)]
    public void No_part_of_a_camp_hangs_in_the_air_on_a_slope(string building)
    {
        var mesh = BuildingPieces.All.Single(piece => piece.Tag == building).Mesh.Data;
        var corners = mesh.Corners.Select(corner => corner.Position).ToArray();
        var outer = corners.Where(corner => corner.Y < 0.1f && Maths.Flat(corner).Length() > 0.8f).ToArray();
        Assert.NotEmpty(outer);
        // Somewhere below or beside each of them, a foot reaches the ground.
        Assert.DoesNotContain(outer, corner => !Array.Exists(corners, foot =>
            foot.Y < -Slope * Maths.Flat(corner).Length() && Maths.Flat(foot - corner).Length() < 0.6f));
    }
}
