using Drelan.Kesh.Common.Kit;

namespace Drelan.Kesh.Tests.Engine.Interface;

/// <summary>Lists that players scroll with the mouse.</summary>
public sealed class ScrollViewTests
{
    [Fact]
    public void A_list_scrolls_by_wheel_and_dragging_but_not_past_its_end()
    {
        using var game = new InterfaceGame(canvas => canvas.Element("List", list => list.Pin(Anchor.BottomLeft, 0, 0, 200, 300)
            .With<Image>().With<Mask>()
            .Element("Rows", rows => rows.Pin(Anchor.TopLeft, 0, 0, 200, 1000).With<Image>())
            .With<ScrollView>(view => view.Content = list.Built.Child("Rows")!.Rect())));
        var view = game["List"].Get<ScrollView>()!;

        game.MoveTo(100, 100);
        game.Press();
        game.MoveTo(100, 150);
        Assert.Equal(50, view.Offset.Y);
        game.Release();
        game.Hand.TurnWheel(-100);
        game.Step(100);
        Assert.Equal(700, view.Offset.Y);
        Assert.Equal("0 0 200 1000", game.Place("List/Rows"));
    }

    [Fact]
    public void The_handle_of_a_scroll_bar_stays_under_the_pointer_that_drags_it()
    {
        using var game = new InterfaceGame(canvas => canvas.Element("List", list => list.Pin(Anchor.BottomLeft, 0, 0, 200, 300)
            .Scrolls(out _, rows => rows.Element("Row", row => row.Size(0, 1000)))));
        var bar = game["List/Bar/Handle"].Rect();
        game.MoveTo(196, 290);
        game.Press();
        foreach (var y in new[] { 289, 190 })
        {
            game.MoveTo(196, y);
            Assert.Equal(y + 10, bar.ScreenRect.Top, 0.1f);
        }
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(15, false)]
    public void A_dragged_list_slides_on_only_if_it_still_moves_when_it_is_let_go(int frames, bool slides)
    {
        using var game = new InterfaceGame(canvas => canvas.Element("List", list => list.Pin(Anchor.BottomLeft, 0, 0, 200, 300)
            .Scrolls(out _, rows => rows.Element("Row", row => row.Size(0, 1000)))));
        game.MoveTo(100, 100);
        game.Press();
        game.MoveTo(100, 150);
        game.MoveTo(100, 200);
        game.Step(frames);
        game.Release();
        game.Step(30);
        Assert.Equal(slides, game["List"].Get<ScrollView>()!.Offset.Y > 100);
    }

    /// <summary>Quick players click while the mouse still moves.</summary>
    [Theory]
    [InlineData(100, 40, true)]
    [InlineData(1000, 15, true)]
    [InlineData(1000, 40, false)]
    public void A_click_on_an_entry_counts_unless_the_mouse_has_scrolled_the_list(int height, int moved, bool counts)
    {
        var clicks = 0;
        using var game = new InterfaceGame(canvas => canvas.Element("List", list => list.Pin(Anchor.BottomLeft, 0, 0, 200, 300)
            .Scrolls(out _, rows => rows.Element("Row", row => row.Size(0, height).With<Image>()
                .With<Button>(button => button.Clicked = () => clicks++)))));
        game.MoveTo(50, 250);
        game.Press();
        game.MoveTo(50 + moved, 250);
        game.Release();
        Assert.Equal(counts, clicks == 1);
    }
}
