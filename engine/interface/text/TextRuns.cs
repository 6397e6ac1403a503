using System.Globalization;
using System.Text;

namespace Drelan.Engine;

/// <summary>A piece of text with a single typeface and direction. Runs with odd levels run from right to left.</summary>
internal readonly record struct TextRun(int Start, int End, FontFace Face, int Level)
{
    public bool RightToLeft => Level % 2 == 1;
}

/// <summary>Splits texts into runs that can be shaped, and sorts runs into the order in which they are shown.</summary>
internal static class TextRuns
{
    /// <summary>Finds the runs of one paragraph in reading order.</summary>
    /// <returns>Whether the paragraph as a whole runs from right to left.</returns>
    public static bool Find(FontLibrary fonts, Font font, string text, int start, int end, List<TextRun> into)
    {
        into.Clear();
        var first = FirstLetter(text, start, end);
        // A text may begin with a foreign name. It only has another direction than the language if all of it is foreign.
        var paragraph = text.AsSpan(start, end - start);
        var rightToLeft = HasLetter(paragraph, rightToLeft: true) && (fonts.IsRightToLeft || !HasLetter(paragraph, rightToLeft: false));
        var script = first is { Value: var value } ? fonts.FaceFor(font, value) : null;
        var (face, level, from) = (default(FontFace), 0, start);
        var around = rightToLeft ? 1 : 0;
        for (var i = start; i < end;)
        {
            Rune.DecodeFromUtf16(text.AsSpan(i, end - i), out var rune, out var length);
            var isOfNumber = IsOfNumber(text, i, start, end);
            // Combining marks stay with their letter. Spaces and punctuation have another size in each script, so they take the typeface
            // of the last letter, even after a number, or else of the first one. Only signs within a number look like its digits.
            var own = face is not null && IsMark(rune) ? face
                : script is not null && !isOfNumber && (rune.Value == ' ' || Rune.IsPunctuation(rune)) && script.Has(rune.Value) ? script
                : fonts.FaceFor(font, rune.Value);
            if (Rune.IsLetter(rune))
                script = own;
            var ownLevel = IsMark(rune) && face is not null ? level : LevelAt(text, i, end, rune, isOfNumber, rightToLeft, around);
            // Signs beside a number have the direction of the text around it.
            if (!isOfNumber)
                around = ownLevel;
            if (own != face || ownLevel != level)
            {
                if (face is not null)
                    into.Add(new(from, i, face, level));
                (face, level, from) = (own, ownLevel, i);
            }
            i += length;
        }
        if (face is not null)
            into.Add(new(from, end, face, level));
        return rightToLeft;
    }

    /// <summary>Sorts runs from reading order to the order from left to right. Reverses the runs with the highest level first.</summary>
    public static void OrderAsSeen(List<TextRun> runs)
    {
        var deepest = 0;
        foreach (var run in runs)
            deepest = Math.Max(deepest, run.Level);
        for (var level = deepest; level > 0; level--)
            for (var i = 0; i < runs.Count; i++)
            {
                var length = 0;
                while (i + length < runs.Count && runs[i + length].Level >= level)
                    length++;
                if (length > 1)
                    runs.Reverse(i, length);
                i += length;
            }
    }

    /// <param name="around">The level of the preceding text.</param>
    private static int LevelAt(string text, int at, int end, Rune rune, bool isOfNumber, bool rightToLeft, int around)
    {
        if (IsRightToLeft(rune))
            return 1;
        if (isOfNumber)
            return rightToLeft || around == 1 ? 2 : 0;
        if (Rune.IsLetter(rune))
            return rightToLeft ? 2 : 0;
        // A sign between two pieces of text with the same direction takes that direction. All others take that of the paragraph.
        return NextLevel(text, at, end, rightToLeft, around) == around ? around : rightToLeft ? 1 : 0;
    }

    private static int NextLevel(string text, int at, int end, bool rightToLeft, int around)
    {
        foreach (var rune in text.AsSpan(at, end - at).EnumerateRunes())
            // In a text from left to right, a number after a foreign name belongs to the text, as in a date.
            if (Rune.IsDigit(rune) && rightToLeft)
                return around;
            else if (Rune.IsLetter(rune))
                return IsRightToLeft(rune) ? 1 : rightToLeft ? 2 : 0;
        return rightToLeft ? 1 : 0;
    }

    /// <summary>Whether a character is a digit, or a sign that is read together with digits, as in "+2.5%".</summary>
    private static bool IsOfNumber(string text, int at, int start, int end)
    {
        bool IsDigit(int place) => place >= start && place < end && char.IsDigit(text[place]);
        return IsDigit(at) || text[at] switch
        {
            '+' or '-' => IsDigit(at + 1),
            '%' => IsDigit(at - 1),
            '.' or ',' or ':' or '/' => IsDigit(at - 1) && IsDigit(at + 1),
            _ => false,
        };
    }

    private static Rune? FirstLetter(string text, int start, int end)
    {
        foreach (var rune in text.AsSpan(start, end - start).EnumerateRunes())
            if (Rune.IsLetter(rune))
                return rune;
        return null;
    }

    private static bool HasLetter(ReadOnlySpan<char> text, bool rightToLeft)
    {
        foreach (var rune in text.EnumerateRunes())
            if (Rune.IsLetter(rune) && IsRightToLeft(rune) == rightToLeft)
                return true;
        return false;
    }

    private static bool IsMark(Rune rune) =>
        Rune.GetUnicodeCategory(rune) is UnicodeCategory.NonSpacingMark
            or UnicodeCategory.SpacingCombiningMark or UnicodeCategory.EnclosingMark or UnicodeCategory.Format;

    private static bool IsRightToLeft(Rune rune) =>
        rune.Value is >= 0x590 and <= 0x8FF or >= 0xFB1D and <= 0xFDFF or >= 0xFE70 and <= 0xFEFF && !Rune.IsDigit(rune);
}
