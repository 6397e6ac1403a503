namespace Drelan.Engine;

/// <summary>The typefaces of a running game, each loaded when a text first needs it.</summary>
public sealed class FontLibrary
{
    private readonly Dictionary<string, FontFace?> faces = [];
    private readonly Dictionary<Font, FontFace[]> chains = [];
    private readonly GameEngine engine;

    internal FontLibrary(GameEngine engine) => this.engine = engine;

    /// <summary>The folder with the font files, one <c>.ttf</c> for each typeface.</summary>
    public static string Folder { get; } = Path.Combine(AppContext.BaseDirectory, "interface", "fonts");

    /// <summary>Typefaces for letters that a text's own font lacks, in the order in which they are tried.</summary>
    public IReadOnlyList<string> Fallbacks { get; set; } = [];

    /// <summary>The language of the texts, as a code like "tr". Some letters look different in some languages.</summary>
    public string Language
    {
        get => ShaperLanguage.Name;
        set
        {
            ShaperLanguage = new(value);
            var rightToLeft = value is "ar" or "fa" or "he" or "ur";
            if (IsRightToLeft == rightToLeft)
                return;
            IsRightToLeft = rightToLeft;
            foreach (var scene in engine.Scenes.Open.Append(engine.Scenes.Persistent))
                foreach (var root in scene.Roots)
                    (root.Transform as RectTransform)?.ContentChanged();
        }
    }

    /// <summary>Whether the language is written from right to left. See <see cref="RectTransform.Mirrors"/>.</summary>
    public bool IsRightToLeft { get; private set; }

    internal HarfBuzzSharp.Language ShaperLanguage { get; private set; } = new("en");

    /// <summary>Shared buffers for laying out texts. Only one text can use them at a time.</summary>
    internal TextDesk Desk { get; } = new(new(), [], [], []);

    /// <summary>
    /// Returns the first typeface of the font's chain or the fallbacks that has the letter, or else the font's first one.
    /// </summary>
    internal FontFace FaceFor(Font font, int letter)
    {
        var chain = Chain(font);
        foreach (var face in chain)
            if (face.Has(letter))
                return face;
        foreach (var name in Fallbacks)
            if (Load(name) is { } face && face.Has(letter))
                return face;
        return chain[0];
    }

    internal bool Has(Font font, int letter) => FaceFor(font, letter).Has(letter);

    internal FontFace First(Font font) => Chain(font)[0];

    private FontFace[] Chain(Font font)
    {
        if (chains.TryGetValue(font, out var chain))
            return chain;
        var found = new List<FontFace>();
        for (var next = font; next is not null; next = next.Next)
            if (Load(next.Name) is { } face)
                found.Add(face);
        if (found.Count == 0)
            throw new FileNotFoundException($"There is no typeface '{font.Name}' in '{Folder}'.");
        return chains[font] = [.. found];
    }

    private FontFace? Load(string name)
    {
        if (faces.TryGetValue(name, out var face))
            return face;
        var path = Path.Combine(Folder, $"{name}.ttf");
        if (!File.Exists(path))
            engine.Log.Warning($"There is no typeface '{path}'.");
        return faces[name] = File.Exists(path) ? new FontFace(File.ReadAllBytes(path)) : null;
    }
}

/// <summary>Buffers that are only needed while a text is laid out.</summary>
/// <param name="Shaped">The glyphs of the current paragraph.</param>
/// <param name="Runs">The runs of the current paragraph in reading order.</param>
/// <param name="LineRuns">The runs of the current line from left to right.</param>
internal sealed record TextDesk(HarfBuzzSharp.Buffer Buffer, List<PlacedGlyph> Shaped, List<TextRun> Runs, List<TextRun> LineRuns);
