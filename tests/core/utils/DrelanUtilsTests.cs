using System.Numerics;
using Drelan.Kesh.Common;

namespace Drelan.Kesh.Tests.Core.Utils;

public sealed class DrelanUtilsTests
{
    [Theory]
    [InlineData(-5, "-5")]
    [InlineData(0, "0")]
    [InlineData(9999, "9999")]
    [InlineData(12340, "12.34K")]
    [InlineData(99999, "100K")]
    [InlineData(123456, "123.5K")]
    [InlineData(999999, "1000K")]
    [InlineData(1234567, "1.23M")]
    [InlineData(99999999, "100M")]
    [InlineData(int.MaxValue, "2147.5M")]
    public void Numbers_are_shortened_for_labels(int number, string expected) => Assert.Equal(expected, number.FormatNumber());

    [Fact]
    public void Dictionary_helpers_treat_null_as_a_missing_value()
    {
        var names = new Dictionary<int, string> { [1] = "one", [2] = "two" };
        names.Set(1, null).Set(3, null).Set(4, "four");
        Assert.Equal([2, 4], names.Keys.Order());
        names.AddAll(new Dictionary<int, string> { [2] = "deux", [5] = "cinq" });
        Assert.Equal("two", names.Get(2));
        names.SetAll(new Dictionary<int, string> { [2] = "deux", [5] = null! });
        Assert.Equal("deux", names.Get(2));
        Assert.Null(names.Get(5));
        Assert.Equal(["deux", "four"], names.GetAll(new[] { 2, 9, 4, 2 }));
        Assert.Equal(0, new Dictionary<string, int> { ["none"] = 0 }.Set("zero", 0)["zero"]);
        Assert.Throws<ArgumentNullException>(() => names.AddAll(null));
    }

    [Fact]
    public void Random_helpers_shuffle_and_pick_elements()
    {
        using var game = new TestGame();
        game.In(() =>
        {
            var cards = Enumerable.Range(0, 52).ToList();
            cards.Shuffle();
            Assert.NotEqual(Enumerable.Range(0, 52), cards);
            Assert.Equal(Enumerable.Range(0, 52), cards.Order());
            Assert.Null(Array.Empty<string>().Random());
            Assert.Equal(4, Enumerable.Range(0, 200).Select(_ => Enumerable.Range(0, 4).Random()).Distinct().Count());
            Assert.Throws<ArgumentOutOfRangeException>(() => new List<int>().GetRandomElement());
        });
    }

    [Theory]
    [InlineData(-1, 0, 1)]
    [InlineData(4, 4, 1)]
    [InlineData(12, 10, MathF.PI)]
    public void Points_are_projected_onto_lines_and_segments(float x, float nearest, float height)
    {
        var (start, end, point) = (Vector3.Zero, new Vector3(10, 0, 0), new Vector3(x, height, 0));
        Assert.Equal(new(Math.Clamp(nearest, 0, 10), 0, 0), point.ProjectPointLine(start, end));
        Assert.Equal(new(x, 0, 0), point.NearestPointOnLine(start, end));
        Assert.Equal(height, point.DistanceToLineSegment(start, end));
        Assert.Equal(start, point.ProjectPointLine(start, start));
        Assert.Equal(start, point.NearestPointOnLine(start, Vector3.Zero));
    }

    [Fact]
    public void Text_and_number_helpers_convert_values()
    {
        Assert.Equal([10, 255, 16], "0a FF 10".HexStringToByteArray());
        Assert.Throws<ArgumentOutOfRangeException>(() => "0a F".HexStringToByteArray());
        Assert.Throws<FormatException>(() => "0a FG".HexStringToByteArray());
        Assert.Equal("ef", "abcdef".GetTail(2));
        Assert.Equal("ab", "ab".GetTail(5));
        Assert.True("Wooden Pillar".ContainsWords(["wood", "PILLAR"]));
        Assert.False("Wooden Pillar".ContainsWords([]));
        Assert.Equal(16370, DrelanUtils.HashCodeCombine(1, 2));
        Assert.Equal(0x7FC00001u, DrelanUtils.BitwiseToFloat(0x7FC00001).BitwiseToUint());
    }

    [Fact]
    public void Destroyed_children_are_removed_at_once()
    {
        using var game = new TestGame();
        game.In(() =>
        {
            var parent = game.Engine.Scenes.Active.Add(new SceneObject("Parent"));
            for (var i = 0; i < 3; i++)
                new SceneObject($"{i}").SetParent(parent);
            parent.DestroyChildrens();
            Assert.Empty(parent.Children);
        });
        game.Step();
        Assert.Single(game.Engine.Scenes.Active.Roots);
    }
}
