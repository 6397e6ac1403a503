using Drelan.Kesh.Mission.Map;

namespace Drelan.Kesh.Tests.World;

public sealed class FogOfWarTests
{
    /// <summary>The first tile lies around the origin, and so do its cells.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 0)]
    [InlineData(2, 1)]
    [InlineData(5, 1)]
    [InlineData(-1, 0)]
    [InlineData(-2, 0)]
    [InlineData(-3, -1)]
    [InlineData(-6, -1)]
    [InlineData(-7, -2)]
    public void A_map_cell_belongs_to_the_tile_that_it_lies_on(int cell, int tile)
    {
        using var game = new TestGame();
        using var visit = game.Engine.Enter();
        Assert.Equal(new TileCoord(tile, 0), new FogOfWar(192, 4, 100).TileOf(cell, 0));
        Assert.True(LandRect.OfTile(new(tile, 0), 192).Contains((cell + 0.5f) * 48, 1));
    }

    [Theory]
    [InlineData("-3|12", -3, 12)]
    [InlineData("0|-1", 0, -1)]
    [InlineData("", null, null)]
    [InlineData("7", null, null)]
    [InlineData("|3", null, null)]
    [InlineData("1|2|3", null, null)]
    [InlineData("99999999999|1", null, null)]
    public void Only_valid_cells_are_accepted_from_other_players(string id, int? column, int? row)
    {
        var isCell = new FogOfWarSync { id = id }.TryGetIntId(out var i, out var j);
        Assert.Equal(column is not null, isCell);
        if (isCell)
            Assert.Equal((column, row, id), (i, j, new FogOfWarSync(i, j).id));
    }
}
