using System.Numerics;
using Drelan.Kesh.Tests.Engine.Interface;

namespace Drelan.Kesh.Tests.Core.UI;

public sealed class DraggableItemTests
{
    [Theory]
    [InlineData(false, false, "home")]
    [InlineData(true, false, "gone")]
    [InlineData(true, true, "home")]
    public void A_dropped_item_returns_to_its_place_unless_the_target_accepts_it(bool isTaken, bool isKept, string expected)
    {
        var drops = 0;
        using var game = new InterfaceGame(canvas => canvas
            .Element("Cell", cell => cell.Pin(Anchor.BottomLeft, 100, 100, 80, 80)
                .Element("Item", o => o.With<Image>().With<DraggableItem>(item =>
                {
                    (item.DontDestroy, item.ParentCanvasTransform) = (isKept, canvas.Built.Transform);
                    item.OnDragEndCallback = item.OnPointerUpCallback = () =>
                    {
                        drops++;
                        return isTaken;
                    };
                }))));
        var item = game["Cell/Item"];
        game.MoveTo(150, 150);
        game.Press();
        game.MoveTo(160, 150);
        game.MoveTo(560, 150);
        Assert.Equal(new Rect(510, 100, 80, 80), item.Rect().ScreenRect);
        Assert.Same(item, game.Interface.ElementAt(new Vector2(560, 150)));

        game.Release();
        Assert.Equal(1, drops);
        Assert.Equal(expected, !item.IsAlive() ? "gone" : game.Place("Cell/Item") == "100 100 80 80" ? "home" : "lost");
    }
}
