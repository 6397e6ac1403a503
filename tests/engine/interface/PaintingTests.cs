using Drelan.Kesh.Common.Kit;

namespace Drelan.Kesh.Tests.Engine.Interface;

/// <summary>Checks what would be drawn, by the corners of its quads.</summary>
public sealed class PaintingTests
{
    [Theory]
    [InlineData(1, 0)]
    [InlineData(2, 0)]
    [InlineData(1, 180)]
    public void A_partly_filled_image_keeps_its_share_at_any_scale_and_upside_down(float scale, float turn)
    {
        using var game = new InterfaceGame(canvas => canvas.Element("Bar", bar => bar.Pin(Anchor.Centre, 0, 0, 100, 10)
            .With<Image>(image => image.FillAmount = 0.3f)));
        game.In(() =>
        {
            game["Bar"].Transform.LocalScale = new(scale);
            game["Bar"].Transform.LocalRotation = Maths.Euler(0, 0, turn);
            game.Interface.Drawing.Paint();
        });

        var corners = game.Interface.Drawing.Batch.Vertices.ToArray().Select(corner => corner.Position.X).ToArray();
        Assert.Equal(30 * scale, corners.Max() - corners.Min(), 0.5f);
    }

    [Fact]
    public void An_element_that_slides_in_is_clicked_at_its_final_place()
    {
        var clicks = 0;
        using var game = new InterfaceGame(canvas => canvas.Element("Towel", towel => towel.Pin(Anchor.BottomLeft, 0, 0, 100, 100)
            .With<Group>(group => group.Lift = 500).With<Image>().With<Button>(button => button.Clicked = () => clicks++)));
        game.In(() => game.Interface.Drawing.Paint());
        Assert.Equal(1080 - 600, game.Interface.Drawing.Batch.Vertices.ToArray().Min(corner => corner.Position.Y), 0.5f);

        game.Hand.Click(new(50, 50));
        game.Step(2);
        Assert.Equal(1, clicks);
    }

    /// <summary>Pictures that find no space are empty. Countless empty ones would fit side by side.</summary>
    [Fact]
    public async Task Embroidery_is_painted_at_once_when_the_shared_texture_is_full()
    {
        using var game = new InterfaceGame(canvas =>
        {
            canvas.Element("Large", part => part.With<LargePicture>());
            for (var i = 0; i < 100; i++)
                canvas.Element("Band", band => band.Stitched(Embroidery.Rhombs));
        });
        await Task.Run(() => game.In(game.Interface.Drawing.Paint)).WaitAsync(TimeSpan.FromMinutes(1));
        Assert.NotEqual(0, game.Interface.Drawing.Batch.Count);
    }

    /// <summary>Fills the shared texture, which then has to grow.</summary>
    private sealed class LargePicture : Graphic, IPixmapMaker
    {
        public Pixmap Make(PixmapKey key) => new(2046, 1018);

        protected internal override void Paint(Painter painter) => painter.Find(this);
    }
}
