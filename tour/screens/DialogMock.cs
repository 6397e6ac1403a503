using Drelan.Kesh.Common.Kit;

namespace Drelan.Kesh.Tour.Screens;

internal static class DialogMock
{
    private const string Speech =
        "The wolves sang by the pond all night, and the wood-pile is down to splinters. Bring me five good logs before dusk, and there "
        + "will be soup for";

    public static void Build(ObjectBuilder screen) => screen
        .Element("Shade", shade =>
        {
            shade.Picture(new GradientSprite(Color.Hex("0B0907").WithAlpha(0), Color.Hex("0B0907").WithAlpha(0.75f)));
            shade.Built.Rect().AnchorMax = new(1, 0.52f);
        })
        .Element("Speaker's figure", part => part.Pin(Anchor.BottomLeft, 30, 0, 560, 740).With<TexturePicture>())
        .Element("Speech", panel => panel.Pin(Anchor.BottomRight, 90, 60, 1330, 372).Linen()
            .Element("Band", band => band.Pin(Anchor.Left, 16, 0, 85, 348).Stitched(Embroidery.Stars, 5))
            .Element("Speaker", plate => plate.Pin(Anchor.TopLeft, 96, -34, 330, 68).Plate()
                .Element("Name", text => text.Stretch(new Padding(30, 0)).Title("Marfa", 36))
                .Element("Work", text => text.Stretch(new Padding(20, 0)).Text("village cook", 22, Theme.QuietCream, align: Anchor.Right)))
            .Element("Text", text => text.Pin(Anchor.TopLeft, 136, 50, 1140, 130).Paragraph(Speech, 32, 42))
            .Element("Answers", list => list.Pin(Anchor.BottomLeft, 136, 22, 1140, 144).Column(gap: 12)
                .Element("1", row => Answer(row, "1", "I'll bring the logs.", "accepts the quest"))
                .Element("2", row => Answer(row, "2", "What do the wolves want here?", null))));

    private static void Answer(ObjectBuilder row, string key, string text, string? meaning)
    {
        row.Size(0, 66).Picture(meaning is null ? Surfaces.PaleRow : Surfaces.RedRow, isHit: true).With<Button>()
            .Element("Key", part => part.Key(key).Pin(Anchor.Left, 16, 0, 34, 34))
            .Element("Text", part => part.Stretch(new Padding(72, 0, 0, 0)).Bold(text, 28, meaning is null ? Theme.Ink : Theme.Cream)
                .Label(label => label.HoverColor = Theme.Cream));
        if (meaning is not null)
            row.Element("Meaning", part => part.Stretch(new Padding(0, 0, 20, 0)).Row(gap: 14, align: Anchor.Right)
                .Element("Icon", icon => icon.Size(30, 30).Icon("scroll-unfurled", Color.Hex("F5CB6A")))
                .Element("Text", label => label.Size(0, 30).Fits(Fit.Width).Text(meaning, 22, Color.Hex("F3DDB8"))));
    }
}
