using System.Net;
using System.Text.RegularExpressions;

namespace Drelan.Kesh.Global.Consent;

/// <summary>Reads the privacy policy as plain text, for players without a web browser.</summary>
internal static partial class PolicyPage
{
    /// <summary>
    /// Returns the headings and paragraphs of a local page without their formatting. If there is no such file, returns the link
    /// itself.
    /// </summary>
    public static string Read(string link) => !File.Exists(link) ? link : string.Join("\n\n", Paragraph().Matches(File.ReadAllText(link))
        .Select(found => WebUtility.HtmlDecode(Blank().Replace(found.Groups["words"].Value, " ").Trim())));

    [GeneratedRegex("<(h1|p)[^>]*>(?<words>.*?)</", RegexOptions.Singleline | RegexOptions.IgnoreCase)]
    private static partial Regex Paragraph();

    [GeneratedRegex(@"\s+")]
    private static partial Regex Blank();
}
