namespace Drelan.Engine;

/// <summary>The places of a text's glyphs, in lines. Lengths are relative to the font size, so a layout fits all window sizes.</summary>
internal sealed class TextLayout
{
    /// <summary>Closing punctuation and small letters, with which no line of wide letters may begin.</summary>
    private const string NeverFirst = "、。，．！？：；」』）】〉》・ー々…”’ぁぃぅぇぉっゃゅょァィゥェォッャュョ,.!?:;)%";

    /// <summary>Opening punctuation, with which no line of wide letters may end.</summary>
    private const string NeverLast = "「『（【〈《“‘(";

    private readonly List<PlacedGlyph> glyphs = [];
    private readonly List<(int Start, int End, float Width)> lines = [];
    private float[] advances = [];
    private bool keepsWords;

    public List<PlacedGlyph> Glyphs => glyphs;

    public IReadOnlyList<(int Start, int End, float Width)> Lines => lines;

    public float Width { get; private set; }

    /// <summary>Whether the first paragraph runs from right to left.</summary>
    public bool RightToLeft { get; private set; }

    /// <summary>Whether a word was longer than a line and had to be split.</summary>
    public bool TearsWords { get; private set; }

    /// <param name="limit">Maximum length of a line. If infinite, each paragraph stays on one line.</param>
    public void Set(FontLibrary fonts, Font font, string text, float limit)
    {
        glyphs.Clear();
        lines.Clear();
        TearsWords = false;
        // The Turkish letters i and ı have different capitals.
        if (font.HasOnlyCapitals && fonts.Language == "tr")
            text = text.Replace('i', 'İ');
        if (advances.Length < text.Length + 1)
            advances = new float[text.Length + 16];
        for (var start = 0; start <= text.Length;)
        {
            var end = text.IndexOf('\n', start);
            if (end < 0)
                end = text.Length;
            SetParagraph(fonts, font, text, start, end, limit);
            start = end + 1;
        }
        Width = 0;
        foreach (var line in lines)
            Width = Math.Max(Width, line.Width);
    }

    /// <summary>Returns the distance from the left end of a line to a letter. Only right for texts with a single direction.</summary>
    public float PlaceOf(int letter)
    {
        var x = 0f;
        var line = LineOf(letter);
        for (var i = lines[line].Start; i < letter; i++)
            x += advances[i];
        return RightToLeft ? lines[line].Width - x : x;
    }

    public int LineOf(int letter)
    {
        for (var line = lines.Count - 1; line > 0; line--)
            if (lines[line].Start <= letter)
                return line;
        return 0;
    }

    /// <summary>Returns the index in the text that is nearest to a point of a line.</summary>
    public int LetterAt(int line, float x)
    {
        var (start, end, width) = lines[line];
        if (RightToLeft)
            x = width - x;
        for (var i = start; i < end; i++)
        {
            if (x < advances[i] / 2)
                return i;
            x -= advances[i];
        }
        return end;
    }

    private void SetParagraph(FontLibrary fonts, Font font, string text, int start, int end, float limit)
    {
        var (buffer, shaped, runs, _) = fonts.Desk;
        var rightToLeft = TextRuns.Find(fonts, font, text, start, end, runs);
        if (start == 0)
            RightToLeft = rightToLeft;
        Array.Clear(advances, start, end - start);
        shaped.Clear();
        foreach (var run in runs)
            run.Face.Shape(
                buffer, text.AsSpan(run.Start, run.End - run.Start), run.Start, run.RightToLeft, fonts.ShaperLanguage, shaped);
        for (var i = 0; i < shaped.Count; i++)
            advances[shaped[i].Letter] += shaped[i].Advance;
        KeepWords(text, start, end, limit);
        limit = EvenLimit(text, start, end, limit);
        for (var from = start; ;)
        {
            var to = EndOfLine(text, from, end, limit, out var next);
            AddLine(fonts.Desk, from, to);
            if (next >= end)
                break;
            from = next;
        }
    }

    /// <summary>Lets lines end only between words in Japanese, which has no spaces, if this takes no more lines.</summary>
    private void KeepWords(string text, int start, int end, float limit)
    {
        keepsWords = false;
        // Only Japanese has hiragana, which tell where its words begin.
        if (!text.AsSpan(start, end - start).ContainsAnyInRange('ぁ', 'ん'))
            return;
        var (tears, lines) = (TearsWords, CountLines(text, start, end, limit, out _));
        (TearsWords, keepsWords) = (false, true);
        keepsWords = CountLines(text, start, end, limit, out _) == lines && !TearsWords;
        TearsWords = tears;
    }

    /// <summary>
    /// Prevents a single short word on the last line: returns a smaller line length that moves more words there, without adding lines.
    /// Otherwise returns the limit itself.
    /// </summary>
    private float EvenLimit(string text, int start, int end, float limit)
    {
        const float Short = 0.2f, Step = 0.04f, Narrowest = 0.6f;
        var lines = CountLines(text, start, end, limit, out var last);
        if (lines < 2 || last > limit * Short || TearsWords)
            return limit;
        for (var share = 1 - Step; share > Narrowest; share -= Step)
        {
            var isSame = CountLines(text, start, end, limit * share, out last) == lines && !TearsWords;
            TearsWords = false;
            if (!isSame)
                break;
            if (last > limit * Short)
                return limit * share;
        }
        return limit;
    }

    /// <param name="last">The width of the last line.</param>
    private int CountLines(string text, int start, int end, float limit, out float last)
    {
        var count = 1;
        for (; EndOfLine(text, start, end, limit, out var next) is var _ && next < end; start = next)
            count++;
        last = 0;
        for (var i = start; i < end; i++)
            last += advances[i];
        return count;
    }

    /// <summary>Returns the end of a line that holds as many words as fit. A word that is longer than the line is split.</summary>
    private int EndOfLine(string text, int from, int end, float limit, out int next)
    {
        var (width, lastEnd, lastNext) = (0f, -1, -1);
        for (var i = from; i < end; i++)
        {
            if (IsSpace(text[i]))
                (lastEnd, lastNext) = (i, i + 1);
            else if (i > from && CanBreakBefore(text, i))
                (lastEnd, lastNext) = (i, i);
            width += advances[i];
            if (width <= limit + 1e-3f || IsSpace(text[i]) || i == from)
                continue;
            TearsWords |= lastEnd <= from;
            next = lastEnd > from ? lastNext : i;
            return lastEnd > from ? lastEnd : i;
        }
        next = end;
        return end;
    }

    private bool CanBreakBefore(string text, int at)
    {
        var (before, after) = (text[at - 1], text[at]);
        if (before is '-' or '\u2013' or '\u2014' && char.IsLetter(after))
            return true;
        // Katakana spell names and foreign words, which nobody would recognise in two halves.
        if (IsKatakana(before) && IsKatakana(after) || keepsWords && !StartsWord(before, after))
            return false;
        // Lines may break between any two other wide letters, and between a wide and a narrow one.
        return (IsWide(before) || IsWide(after)) && !IsSpace(before) && !NeverFirst.Contains(after) && !NeverLast.Contains(before);
    }

    /// <summary>Whether a letter is a space, where lines may break. Japanese has a wide one, which follows exclamation marks.</summary>
    private static bool IsSpace(char letter) => letter is ' ' or '\u3000';

    /// <summary>
    /// Whether a Japanese word seems to begin between two letters. Most end with hiragana, but begin with others, or politely with お or ご.
    /// </summary>
    private static bool StartsWord(char before, char after) =>
        !char.IsLetterOrDigit(before) || !char.IsLetter(after) || IsKatakana(after)
            || IsHiragana(before) && !IsHiragana(after) && before is not ('お' or 'ご');

    private static bool IsHiragana(char letter) => letter is >= 'ぁ' and <= 'ん';

    private static bool IsKatakana(char letter) => letter is >= 'ァ' and <= 'ヺ' or 'ー';

    /// <summary>
    /// Whether a letter is Chinese or Japanese. Korean is left out, as it puts spaces between words and breaks lines there.
    /// </summary>
    private static bool IsWide(char letter) =>
        letter is >= '\u2E80' and <= '\u9FFF' or >= '\uF900' and <= '\uFAFF' or >= '\uFF00' and <= '\uFF60';

    private void AddLine(TextDesk desk, int from, int to)
    {
        var (_, shaped, runs, lineRuns) = desk;
        lineRuns.Clear();
        foreach (var run in runs)
            if (run.End > from && run.Start < to)
                lineRuns.Add(run);
        TextRuns.OrderAsSeen(lineRuns);
        var pen = 0f;
        foreach (var run in lineRuns)
            foreach (var glyph in shaped)
            {
                if (glyph.Letter < Math.Max(run.Start, from) || glyph.Letter >= Math.Min(run.End, to))
                    continue;
                glyphs.Add(glyph with { X = pen + glyph.X, Line = lines.Count });
                pen += glyph.Advance;
            }
        lines.Add((from, to, pen));
    }
}
