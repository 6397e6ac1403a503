using Drelan.Kesh.Mission.CommonGameUI;

namespace Drelan.Kesh.Tests.Screens;

public sealed class BarPlacesTests
{
    private static readonly Rect screen = new(0, 0, 1280, 720);

    /// <summary>The cards on the screen: a quest, the story in the middle, and the map.</summary>
    private static readonly Rect[] cards = [new(24, 580, 286, 120), new(433, 616, 414, 88), new(1090, 470, 166, 176)];

    /// <summary>Where the middle of a bar would be, and in which direction it makes room: -1 is left or down.</summary>
    [Theory]
    [InlineData(640, 400, 0, 0)]
    [InlineData(280, 600, 0, -1)]
    [InlineData(365, 590, 1, 0)]
    [InlineData(60, 690, 0, -1)]
    [InlineData(640, 700, 0, -1)]
    [InlineData(1080, 560, -1, 0)]
    [InlineData(1240, 640, 0, -1)]
    public void Name_bars_of_enemies_are_moved_out_of_the_HUD_cards(float x, float y, int aside, int down)
    {
        var bar = new Rect(x - 60, y - 17, 120, 34);
        var way = BarPlaces.FindFreeOffset(bar, screen, cards);
        Assert.Equal((aside, down), (Math.Sign(way.X), Math.Sign(way.Y)));
        Assert.All(cards, card => Assert.True(bar.Move(way.X, way.Y).Cut(card).IsEmpty));
    }
}
