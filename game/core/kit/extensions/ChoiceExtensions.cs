namespace Drelan.Kesh.Common.Kit;

/// <summary>Creates elements to choose with: tabs, filters, switches, sliders and drop-down lists.</summary>
public static class ChoiceExtensions
{
    private static readonly Sprite openTab = new LayeredSprite(
        new BoardSprite(Color.Hex("6E513A"), 12),
        new EdgeLine(Theme.Honey));

    private static readonly Sprite restingTab = new Inset(new(0, 0, 0, 12), new StateSprite(
        Surfaces.DarkPlate,
        hover: new BoardSprite(Color.Hex("4A3628"), 12),
        pressed: new BoardSprite(Color.Hex("4A3628"), 12)));

    private static readonly Sprite chosenFilter = new BoxSprite(Theme.Honey, 100);

    private static readonly Sprite restingFilter = new StateSprite(
        new BoxSprite(Color.Hex("1A120D").WithAlpha(0.6f), 100),
        hover: new BoxSprite(Color.Hex("4A3628").WithAlpha(0.8f), 100));

    private static readonly Sprite slideHandle = new LayeredSprite(
        new ShadowSprite(0.5f, 17, 6, 3),
        new BoxSprite(Theme.Cream, 17),
        new StateSprite(new FrameSprite(Theme.OakEdge, 17, 3), hover: new FrameSprite(Theme.Honey, 17, 3),
            pressed: new FrameSprite(Theme.Honey, 17, 3)));

    private static readonly Sprite optionRow =
        new StateSprite(new BoxSprite(Color.Clear), hover: new BoxSprite(Theme.Honey.WithAlpha(0.35f)));

    /// <summary>
    /// Creates a tab above a board, as wide as its text. Add the board after its tabs, so that it covers their lower ends.
    /// </summary>
    public static ObjectBuilder Tab(this ObjectBuilder element, out Toggle toggle, string text, string icon, ToggleGroup group) => element
        .Face(out toggle, group, openTab, restingTab, (face, isOn) => face
            .Mirrors().Row(gap: 10, padding: new(22, 14, 22, isOn ? 8 : 20), align: Anchor.Left)
            .Element("Icon", part => part.Size(36, 36).Icon(icon, isOn ? Theme.Honey : Theme.QuietCream))
            .Element("Text", part => part.Size(0, 36).Fits(Fit.Width).Bold(text, 28, isOn ? Theme.Cream : Theme.QuietCream)));

    /// <summary>Creates one of several filters above a list.</summary>
    public static ObjectBuilder Filter(this ObjectBuilder element, out Toggle toggle, string text, ToggleGroup group) => element
        .Face(out toggle, group, chosenFilter, restingFilter, (face, isOn) => face
            .Row(padding: new(22, 0), align: Anchor.Centre)
            .Element("Text", part => part.Size(0, 32).Fits(Fit.Width).Bold(text, 24, isOn ? Theme.Ink : Theme.QuietCream)));

    /// <summary>Creates a check box with a text beside it.</summary>
    public static ObjectBuilder Switch(this ObjectBuilder element, out Toggle toggle, string text, bool isOn = false, Color? color = null)
    {
        element.With(out toggle, toggle => (toggle.IsOn, toggle.PressedOffset) = (isOn, 0));
        var made = toggle;
        return element
            .Element("Box", box => box.Pin(Anchor.Left, 0, 0, 36, 36).Picture(Surfaces.Field, isHit: true)
                .Element("Tick", tick => made.Mark = tick.Stretch(4).Icon("check-mark", Theme.Red)))
            .Element("Text", part => part.Stretch(new Padding(50, 0, 0, 0)).Text(text, 26, color).Label(label => label.IsHit = true));
    }

    public static ObjectBuilder Slide(this ObjectBuilder element, out Slider slider, float min = 0, float max = 1)
    {
        element.With(out slider, slider => (slider.Min, slider.Max) = (min, max));
        var made = slider;
        return element
            .Element("Reach", reach => reach.Picture(null, Color.Clear, isHit: true))
            .Element("Line", line => line.Across(10).Picture(new BoxSprite(Color.Hex("1A120D").WithAlpha(0.55f), 5))
                .Element("Fill", fill => made.Fill = fill.Picture(new BoxSprite(Theme.Honey, 5)).Built.Rect()))
            .Element("Handle", handle =>
                made.Handle = handle.Pin(Anchor.Centre, 0, 0, 34, 34).Picture(slideHandle, isHit: true).Built.Rect());
    }

    /// <summary>Creates a drop-down list, which shows the chosen option.</summary>
    public static ObjectBuilder Choice(this ObjectBuilder element, out DropDown choice, params IReadOnlyList<string> options)
    {
        element.Mirrors().Picture(Surfaces.Field, isHit: true).With(out choice);
        var made = choice;
        element
            .Element("Caption", part => part.Stretch(new Padding(20, 0, 56, 0)).Text(out var label, "", 26, font: Fonts.Bold)
                .Label(_ => made.Caption = label))
            .Element("Arrow", part => part.Pin(Anchor.Right, 18, 0, 20, 20).Picture(new TriangleSprite(), Theme.QuietInk))
            .Element("List", list =>
            {
                list.Built.Rect().SetAnchors(new(0, 0), new(1, 0));
                list.Built.Rect().Pivot = Anchor.Top;
                list.Built.Rect().AnchoredPosition = new(0, -6);
                made.List = list.Fits(Fit.Height).Linen().Column(gap: 4, padding: 10).Inactive();
            });
        made.MakeRow = text => new ObjectBuilder(InterfaceBuilding.Element(text)).Size(0, 48).Picture(optionRow, isHit: true).With<Button>()
            .Element("Text", part => part.Stretch(new Padding(14, 0)).Text(text, 26));
        made.Options = options;
        return element;
    }

    /// <summary>Creates a toggle with one face for on and another for off. Each is as wide as its own content.</summary>
    private static ObjectBuilder Face(
        this ObjectBuilder element, out Toggle toggle, ToggleGroup group, Sprite on, Sprite off, Action<ObjectBuilder, bool> fill)
    {
        element.Fits(Fit.Width).Row(stretches: true).With(out toggle, toggle => (toggle.Group, toggle.PressedOffset) = (group, 0));
        var made = toggle;
        return element
            .Element("On", face => fill(face.Fits(Fit.Width).Picture(on, isHit: true).Kept(built => made.Mark = built), true))
            .Element("Off", face => fill(face.Fits(Fit.Width).Picture(off, isHit: true).Kept(built => made.OffMark = built), false));
    }

    /// <summary>Places the element as a horizontal strip through the centre of its parent.</summary>
    private static ObjectBuilder Across(this ObjectBuilder element, float height)
    {
        element.Built.Rect().SetAnchors(new(0, 0.5f), new(1, 0.5f));
        element.Built.Rect().SetOffsets(new(0, -height / 2), new(0, height / 2));
        return element;
    }
}
