using System.Numerics;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.CommonGameUI.RewardScreen;

namespace Drelan.Kesh.Content.Screens;

/// <summary>Shows the rewards of a quest, laid onto a towel.</summary>
internal static class RewardScreen
{
    private const string Slot = "Screens/ReceivedThing";
    private const float Cell = 136, Width = 176, Height = 212;

    private static readonly Sprite emptyPlace = new LayeredSprite(
        new BoxSprite(Theme.Ink.WithAlpha(0.07f), 8), new FrameSprite(Theme.Ink.WithAlpha(0.16f), 8, 2));

    public static void Build(ObjectBuilder screen)
    {
        screen.With<RewardScreenUIController>().With<RewardScreenView>(out var view).Inactive();
        view.Slot = screen.Built.ModelOf<RewardSlot>(Slot);
        (view.Smallest, view.Edge, view.Largest) = (new(1240, 660), new(90, 360), new(1800, 1040));
        screen
            .Element("Dusk", shade => shade.Dusk(0.72f))
            .Element("Towel", towel => towel.Pin(Anchor.Centre, 0, 10, 0, 0).Linen().Kept(built => view.Towel = built.Rect())
                .With<SlideIn>(entrance => entrance.From = 60)
                .Element("Upper", band => band.Across(Anchor.Top, -84, 66).Stitched(Embroidery.Birds, 5))
                .Element("Lower", band => band.Across(Anchor.Bottom, 20, 23).Stitched(Embroidery.Zigzag, 4.5f, Theme.DeepRed))
                .Element("Line", text => text.Pin(Anchor.Top, 0, 104, 1100, 64).Title("", 46, Theme.Red, Anchor.Centre).Shrinks()
                    .Label(label => view.Line = label))
                .Element("Rewards", rows => rows.Pin(Anchor.Centre, 0, -10, 0, 0).With<GridLayout>(grid =>
                    (view.RewardsHolder, grid.Cell, grid.Gap) = (grid, new(Width, Height), new(8))))
                .Element("Full", text => text.Pin(Anchor.Bottom, 0, 138, 1100, 34).Bold("REWARD BAG FULL", 26, Theme.DeepRed, Anchor.Centre)
                    .Translated().Shrinks()
                    .Inactive().Kept(built => view.BagIsFull = built))
                .Element("Thanks", button => button.Pin(Anchor.Bottom, 0, 60, 440, 74)
                    .Button(ButtonKind.Red, "REWARD THANKS", size: 30, clicked: view.ClosePanel).Translated()
                    .Element("Key", key => key.Key("Enter").Pin(Anchor.Right, 16, 0, 74, 34))));
    }

    /// <summary>Stretches the element over the width of the towel, whatever lies on it.</summary>
    private static ObjectBuilder Across(this ObjectBuilder band, Vector2 edge, float above, float height)
    {
        band.Built.Rect().SetAnchors(edge with { X = 0 }, edge with { X = 1 });
        band.Built.Rect().SetOffsets(new(30, above), new(-30, above + height));
        return band;
    }

    [Template(Slot)]
    public static SceneObject MakeSlot(TemplateBuilder t)
    {
        var slot = new ObjectBuilder(InterfaceBuilding.Element(t.Built.Name)).Size(Width, Height).With<RewardSlot>(out var made);
        return slot
            .Element("Place", place => place.Pin(Anchor.Top, 0, 0, Cell, Cell).Picture(emptyPlace))
            .Element("Content", content => Content(content, made));
    }

    private static void Content(ObjectBuilder content, RewardSlot made) => content.Kept(built => made.Content = built)
        .Element("Rays", part => part.Pin(Anchor.Top, 0, -52, 240, 240).Picture(out var image, new RaysSprite(), Theme.Honey.WithAlpha(0))
            .Kept<Image>(_ => made.Rays = image))
        .Element("Cell", cell => cell.Pin(Anchor.Top, 0, 0, Cell, Cell).Picture(Surfaces.Slot).Kept(built => made.Face = built.Rect())
            .Element("Kind", part => part.Stretch(5).Picture(out var image, null, Theme.Cream.WithAlpha(0.13f))
                .Kept<Image>(_ => (made.CategoryBg, image.Enabled) = (image, false)))
            .Element("Icon", part => part.Stretch(22).Picture(out var image, null).Kept<Image>(_ =>
                (made.RewardIcon, image.Enabled) = (image, false)))
            .Element("Figure", part => part.Stretch(5).With<TexturePicture>(figure => (made.Figure, figure.Enabled) = (figure, false)))
            .Element("Sign", part => part.Pin(Anchor.TopLeft, 8, 8, 34, 34).Picture(out var image, null)
                .Kept<Image>(_ => (made.CategoryIcon, image.Enabled) = (image, false)))
            .Element("Frame", part => part.Picture(out var image, Surfaces.Chosen).Kept<Image>(_ => made.FrameIcon = image))
            .Element("Amount", text => text.Stretch(new Padding(8, 6, 12, 8)).Bold("", 30, Theme.Cream, Anchor.BottomRight).OverWorld()
                .Kept<Label>(label => made.AmountLabel = label))
            .Element("Plan", part => part.Pin(Anchor.BottomRight, 6, 6, 46, 46).Icon("tied-scroll:cream")
                .Kept(built => made.Scheme = built)))
        .Element("Name", text => text.Pin(Anchor.Bottom, 0, 0, Width, 68).Bold("", 24, Theme.Ink, Anchor.Top).Wraps(27)
            .Kept<Label>(label => made.NameLabel = label));

    /// <summary>Rays of light that break out from behind something.</summary>
    private sealed class RaysSprite : Sprite, IPixmapMaker
    {
        private const int Count = 14;

        public Pixmap Make(PixmapKey key)
        {
            var shape = new Shape();
            for (var i = 0; i < Count; i++)
            {
                var (angle, reach) = (i * MathF.Tau / Count, i % 2 == 0 ? 50 : 41);
                shape.Move(new(50, 50));
                shape.Line(new(50 + reach * MathF.Cos(angle - 0.11f), 50 + reach * MathF.Sin(angle - 0.11f)));
                shape.Line(new(50 + reach * MathF.Cos(angle + 0.11f), 50 + reach * MathF.Sin(angle + 0.11f)));
                shape.Close();
            }
            return shape.Fill(key.A, key.A, key.A / 100f);
        }

        protected override void Paint(Painter painter, Rect area, Color tint) =>
            painter.Draw(painter.Find(this, (int)area.Width), area.Left, area.Bottom, tint);
    }
}
