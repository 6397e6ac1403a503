namespace Drelan.Kesh.Tests.Engine.Interface;

public class LayoutTests
{
    [Fact]
    public void Elements_follow_their_anchors_and_the_window()
    {
        using var game = new InterfaceGame(canvas => canvas
            .Element("Corner", e => e.Pin(Anchor.TopRight, 10, 20, 100, 50).Element("Filled", inner => inner.Stretch(5)))
            .Element("Wide", e => e.Stretch(new Padding(100, 0))));

        Assert.Equal("1810 1010 100 50", game.Place("Corner"));
        Assert.Equal("1815 1015 90 40", game.Place("Corner/Filled"));
        Assert.Equal("100 0 1720 1080", game.Place("Wide"));

        // With half the height, everything is half as large, and the wider screen shows more at the sides.
        game.Engine.Module<Screen>().Resize(1280, 540);
        Assert.Equal("1225 505 50 25", game.Place("Corner"));
        Assert.Equal("50 0 1180 540", game.Place("Wide"));
    }

    [Fact]
    public void Lists_and_grids_are_up_to_date_right_after_a_change()
    {
        using var game = new InterfaceGame(canvas => canvas
            .Element("List", list => list.Pin(Anchor.TopLeft, 0, 0, 400, 500).Column(gap: 10, padding: 20)
                .Element("A", e => e.Size(0, 50))
                .Element("B", e => e.Size(0, 50).Grows())
                .Element("C", e => e.Size(0, 30)))
            .Element("Grid", grid => grid.Pin(Anchor.BottomLeft, 0, 0, 320, 0).Fits(Fit.Height).Grid(cell: 100, gap: 10)
                .Element("1").Element("2").Element("3").Element("4")));

        Assert.Equal("20 1010 360 50", game.Place("List/A"));
        Assert.Equal("20 640 360 360", game.Place("List/B"));
        Assert.Equal("20 600 360 30", game.Place("List/C"));
        Assert.Equal("0 0 320 210", game.Place("Grid"));
        Assert.Equal("0 0 100 100", game.Place("Grid/4"));

        game.In(() =>
        {
            game["List/A"].SetActive(false);
            game["Grid/1"].DestroyNow();
        });
        Assert.Equal("20 640 360 420", game.Place("List/B"));
        Assert.Equal("0 0 320 100", game.Place("Grid"));
        Assert.Equal("220 0 100 100", game.Place("Grid/4"));
    }

    [Fact]
    public void An_element_can_fit_the_size_of_its_text()
    {
        using var game = new InterfaceGame(canvas => canvas
            .Element("Row", row => row.Pin(Anchor.BottomLeft, 0, 0, 0, 40).Fits(Fit.Width).Row(gap: 10)
                .Element("Text", e => e.Size(0, 40).Fits(Fit.Width).With<Label>(label => label.Text = "Oak"))
                .Element("After", e => e.Size(20, 40))));
        var (text, row) = (game["Row/Text"].Rect(), game["Row"].Rect());
        var before = text.Width;

        game.In(() => game["Row/Text"].Get<Label>()!.Text = "Oak and birch");
        Assert.True(text.Width > before * 2);
        Assert.Equal(text.Width + 30, row.Width, 0.01f);
        Assert.Equal(text.Width + 10, game["Row/After"].Rect().ScreenRect.X, 0.01f);
    }

    [Fact]
    public void An_element_can_keep_its_place_when_it_changes_parents()
    {
        using var game = new InterfaceGame(canvas => canvas
            .Element("Cell", cell => cell.Pin(Anchor.BottomLeft, 300, 200, 100, 100).Element("Item")));
        game.In(() =>
        {
            var item = game["Cell/Item"];
            item.Rect().Freeze();
            item.SetParent(game["Cell"].Parent);
        });
        Assert.Equal("300 200 100 100", game.Place("Item"));
    }

    [Fact]
    public void Panels_are_mirrored_in_languages_that_are_written_from_right_to_left()
    {
        using var game = new InterfaceGame(canvas => canvas.Element("Panel", panel => panel
            .Pin(Anchor.BottomLeft, 100, 0, 400, 200).Mirrors()
            .Element("Icon", e => e.Pin(Anchor.TopLeft, 10, 0, 50, 50))
            .Element("Row", row => row.Pin(Anchor.BottomLeft, 0, 50, 200, 40).Row(gap: 10)
                .Element("A", e => e.Size(30, 40))
                .Element("B", e => e.Size(70, 40).With<Label>(label => label.Text = "12")))
            .Element("Slider", e => e.Pin(Anchor.Bottom, 0, 0, 200, 40).With<Image>().With<Slider>())));
        void AssertPlaces(string language, string icon, string first, string second, float alignX, float sliderAtLeftEnd)
        {
            game.In(() => game.Interface.Fonts.Language = language);
            Assert.Equal((icon, first, second), (game.Place("Panel/Icon"), game.Place("Panel/Row/A"), game.Place("Panel/Row/B")));
            var text = game["Panel/Row/B"].Get<Label>()!;
            Assert.Equal(alignX, text.AlignXOf(text.LayInto(text.RectTransform.Size).Lines));
            game.MoveTo(201, 20);
            game.Press();
            game.Release();
            Assert.Equal(sliderAtLeftEnd, game["Panel/Slider"].Get<Slider>()!.Value, 0.01f);
        }

        AssertPlaces("en", "110 150 50 50", "100 50 30 40", "140 50 70 40", alignX: 0, sliderAtLeftEnd: 0);
        AssertPlaces("ur", "440 150 50 50", "470 50 30 40", "390 50 70 40", alignX: 1, sliderAtLeftEnd: 1);
        // A smaller row still begins at the edge.
        game.In(() => game["Panel/Row"].Transform.LocalScale = new(0.5f));
        Assert.Equal("485 50 15 20", game.Place("Panel/Row/A"));
        game.In(() => game["Panel/Row"].Transform.LocalScale = new(1));
        AssertPlaces("en", "110 150 50 50", "100 50 30 40", "140 50 70 40", alignX: 0, sliderAtLeftEnd: 0);
    }
}
