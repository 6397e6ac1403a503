using System.Text.RegularExpressions;
using Drelan.Kesh.Mission.Dialogs;

namespace Drelan.Kesh.Content.Dialogs;

/// <summary>A phrase of a dialog with its answers, read from a line of text. See <see cref="Conversations"/> for the format.</summary>
internal sealed partial class SceneLine
{
    public SceneLine(string dialog, string line)
    {
        if (Form.Match(line) is not { Success: true } parts)
            throw new FormatException($"{dialog}: '{line}' is not a phrase followed by its answers.");
        Name = parts.Groups["name"].Value;
        Answers = parts.Groups["answer"].Captures.Select(answer => answer.Value.Split('@'))
            .Select(words => (words[0], words.ElementAtOrDefault(1))).ToArray();
        var count = parts.Groups["count"].Success ? int.Parse(parts.Groups["count"].ValueSpan) : 1;
        Node = new()
        {
            Phrases = [.. Enumerable.Range(1, count).Select(i =>
                new Phrase($"{dialog}/{Name}{(i == 1 ? "" : i)}", AdditionalTextAllowed: parts.Groups["waits"].Success))],
            RandomizedPhrase = parts.Groups["chance"].Value == "?",
        };
    }

    public string Name { get; }

    /// <summary>
    /// Where each answer leads: "accept", "leave" or the name of the next phrase; and the state that the main story must have reached
    /// before it can be given, or null.
    /// </summary>
    public IReadOnlyList<(string Target, string? MainQuestState)> Answers { get; }

    public DialogNode Node { get; }

    [GeneratedRegex(@"^(?<name>\w+?)(?:(?<chance>[*?])(?<count>\d))?(?<waits>\+)?:(?: (?<answer>\w+(?:@\w+)?))+$")]
    private static partial Regex Form { get; }
}
