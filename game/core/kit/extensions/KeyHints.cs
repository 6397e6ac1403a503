namespace Drelan.Kesh.Common.Kit;

/// <summary>Shows in one line what the keys do. For situations in which the mouse can't point at buttons.</summary>
public static class KeyHints
{
    /// <summary>Stand for the mouse, in place of the name of a key.</summary>
    public const string Move = "move", Click = "click";

    /// <summary>Separates the names of keys that do the same.</summary>
    public const char Or = '|';

    /// <summary>Stands for the arrow keys.</summary>
    public const string Arrows = "← →";

    /// <param name="hints">Each with a picture of the on-screen control that players who use fingers see instead of the key.</param>
    public static ObjectBuilder Hints(this ObjectBuilder strip, params (string Key, Sprite Control, string Meaning)[] hints)
    {
        strip.Fits(Fit.Width).Picture(Surfaces.RoundShade, isHit: true).Mirrors().Row(gap: 24, padding: new(22, 0), align: Anchor.Centre);
        foreach (var (key, control, meaning) in hints)
            strip.Element(meaning, hint => hint.Size(0, 50).Fits(Fit.Width).Row(gap: 12, align: Anchor.Centre)
                .Element("Key", part => part.Cap(key).Kept<CapFace>(face => face.Control = control))
                .Element("Meaning", text => text.Size(0, 32).Fits(Fit.Width).Bold(meaning, 23, Theme.Cream)));
        return strip;
    }

    /// <summary>Shows a key or, for <see cref="Move"/> and <see cref="Click"/>, a mouse, with its left button in red for a click.</summary>
    public static ObjectBuilder Cap(this ObjectBuilder part, string key, float size = 32) => key is Move or Click
        ? part.Size(size * 0.78f, size * 1.1f).Picture(new MouseSprite(isPressed: key == Click)).With<CapFace>()
        : part.Key(key, size);

    /// <summary>Lets fingers press the key by a tap on the hint.</summary>
    public static ObjectBuilder Tappable(this ObjectBuilder hint, string name) => name switch
    {
        Click => hint.TapsKey(Key.None),
        "Esc" => hint.TapsKey(Key.Escape),
        [>= 'A' and <= 'Z'] => hint.TapsKey(Key.A + (name[0] - 'A')),
        _ => hint,
    };

    private sealed class MouseSprite(bool isPressed) : Sprite
    {
        protected override void Paint(Painter painter, Rect area, Color tint)
        {
            painter.Box(area.Move(0, -painter.Pixels(2)), 12, Color.Hex("9C8A68").Times(tint));
            painter.Box(area, 12, Theme.Cream.Times(tint));
            var (middle, seam, line) = (MathF.Round(area.Centre.X), MathF.Round(area.Bottom + area.Height * 0.52f), painter.Pixels(2));
            if (isPressed)
                using (painter.Clip(Rect.Between(new(area.Left, seam), new(middle, area.Top))))
                    painter.Box(area, 12, Theme.Red.Times(tint));
            painter.Fill(new(area.Left, seam, area.Width, line), Theme.Ink.WithAlpha(0.5f));
            painter.Fill(new(middle, seam, line, area.Top - seam), Theme.Ink.WithAlpha(0.5f));
        }
    }
}
