namespace Drelan.Kesh.Tests.Engine.Interface;

/// <summary>What would be drawn, measured by the corners of its quads.</summary>
public sealed class PaintingTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_bar_shows_its_share_however_much_it_is_enlarged(float scale)
    {
        using var game = new InterfaceGame(canvas => canvas.Element("Bar", bar => bar.Pin(Anchor.Centre, 0, 0, 100, 10)
            .With<Image>(image => image.FillAmount = 0.3f)));
        game.In(() =>
        {
            game["Bar"].Transform.LocalScale = new(scale);
            game.Interface.Drawing.Paint();
        });

        var corners = game.Interface.Drawing.Batch.Vertices.ToArray().Select(corner => corner.Position.X).ToArray();
        Assert.Equal(30 * scale, corners.Max() - corners.Min(), 0.5f);
    }
}
