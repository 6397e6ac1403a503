using Drelan.Kesh.Common.Input.Desktop;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.Box;

namespace Drelan.Kesh.Content.Screens;

/// <summary>The screen of a chest: its content beside the player's bag, with buttons that move many things at once.</summary>
internal static class BoxScreen
{
    public static void Build(ObjectBuilder screen) => screen.Inactive().With<BoxView>(out var view)
        .Element("Dusk", shade => shade.Dusk(0.5f))
        .Element("Board", board => board.Pin(Anchor.Centre, 0, 0, 1450, 830).Board()
            .Element("Band", band => band.Pin(Anchor.Top, 0, 12, 1390, 30)
                .Stitched(Embroidery.Rhombs, 3.4f, Color.Hex("B5402F").WithAlpha(0.9f)))
            .Element("Box", part => Box(part, view))
            .Element("Moves", list => list.Pin(Anchor.TopLeft, 520, 126, 186, 560).Column(gap: 16)
                .Element("Take all", move => view.TakeAllButton = Move(move, isOut: true, "TAKE_ALL", Key.F, Surfaces.RedButton))
                .Element("Put alike", move => view.AddSimilarButton =
                    Move(move, isOut: false, "CHEST PUT ALIKE", Key.R, Surfaces.OakButton))
                .Element("Put all", move => view.AddUpEverythingButton =
                    Move(move, isOut: false, "CHEST PUT ALL", Key.None, Surfaces.OakButton)))
            .Element("Bag", part => Bag(part, view))
            .Element("Close", icon => icon.Pin(Anchor.TopRight, 26, 60, 36, 36)
                .IconButton(out _, "cancel", clicked: () => view.BackButtonClicked(false))));

    private static void Box(ObjectBuilder part, BoxView view) => part.Pin(Anchor.TopLeft, 36, 56, 460, 740)
        .Element("Title", text => text.Pin(Anchor.TopLeft, 0, 0, 330, 60).Title("").Shrinks().Label(label => view.Title = label))
        .Element("Count", text => text.Pin(Anchor.TopRight, 14, 10, 160, 40).Bold("", 24, Theme.QuietCream, Anchor.Right)
            .Label(label => view.BoxFullness = label))
        .Element("Slots", window => window.Pin(Anchor.TopLeft, 0, 70, 460, 560).Items(out var grid, columns: 4).Kept(_ => view.Box = grid))
        .Element("Larger", button => button.Pin(Anchor.BottomLeft, 0, 0, 446, 74)
            .Button(out var larger, ButtonKind.Oak, "CHEST LARGER", "upgrade", 25).Kept(_ => view.UpgradeButton = larger)
            .Element("Price", price => view.UpgradeGems = price.Pin(Anchor.Right, 18, 0, 76, 40).Row(gap: 8, align: Anchor.Right)
                .Element("Gem", icon => icon.Size(28, 28).Icon("cut-diamond:gem"))
                .Element("Text", text => text.Size(0, 32).Fits(Fit.Width).Bold("", 25, Theme.Cream)
                    .Label(label => view.UpgradePrice = label))));

    private static void Bag(ObjectBuilder part, BoxView view) => part.Pin(Anchor.TopRight, 36, 56, 684, 740)
        .Element("Title", text => text.Pin(Anchor.TopLeft, 0, 0, 400, 60).Title("BAG").Translated())
        .Element("Count", text => text.Pin(Anchor.TopRight, 62, 10, 160, 40).Bold("", 24, Theme.QuietCream, Anchor.Right)
            .Label(label => view.BagFullness = label))
        .Element("Slots", window => window.Pin(Anchor.TopLeft, 0, 70, 684, 560).Items(out var grid).Kept(_ => view.Bag = grid))
        .Element("Split", button => button.Pin(Anchor.BottomLeft, 0, 0, 190, 60).Button(out var divide, ButtonKind.Oak, "SPLIT", size: 25)
            .Translated().Kept(_ => view.DivideButton = divide))
        .Element("Drop", button => button.Pin(Anchor.BottomLeft, 204, 0, 190, 60).Button(out var trash, ButtonKind.Oak, "DROP", size: 25)
            .Translated().Kept(_ => view.TrashButton = trash))
        .Element("Advice", text => text.Pin(Anchor.BottomRight, 10, 0, 262, 60)
            .Paragraph("", 22, 27, Theme.QuietCream, Anchor.Right).Wraps(27).Label(label => view.Advice = label));

    /// <summary>Builds a button whose arrow shows in which direction it moves things.</summary>
    /// <param name="isOut">Whether it moves them out of the chest.</param>
    private static Button Move(ObjectBuilder move, bool isOut, string text, Key key, Sprite look)
    {
        var (arrow, mirrored) = isOut ? (ArrowSprite.Right, ArrowSprite.Left) : (ArrowSprite.Left, ArrowSprite.Right);
        move.Size(0, 150).Picture(look, isHit: true).With<Button>(out var button)
            .Element("Arrow", part => part.Pin(Anchor.Top, 0, 16, 44, 44).Picture(arrow, Theme.Cream)
                .Seen(image => image.MirroredSprite = mirrored))
            .Element("Text", part => part.Stretch(new Padding(12, 12, 12, 64)).Bold(text, 24, Theme.Cream, Anchor.Centre).Wraps(27)
                .Translated());
        if (key != Key.None)
            move.With<KeyButtonInput>(input => (input.Key, input.Target, input.IgnoresOpening) = (key, () => button, true))
                .Element("Key", part => part.Key(key.ToString(), 28).Pin(Anchor.TopLeft, 10, 10, 28, 28));
        return button;
    }
}
