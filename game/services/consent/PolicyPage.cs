using System.Net;
using System.Text.RegularExpressions;

namespace Drelan.Kesh.Global.Consent;

/// <summary>The privacy policy for those who have no browser.</summary>
internal static partial class PolicyPage
{
    /// <summary>What the page says, without its dress. Of a page in the net it is the address.</summary>
    public static string Read(string link) => !File.Exists(link) ? link : string.Join("\n\n", Paragraph().Matches(File.ReadAllText(link))
        .Select(found => WebUtility.HtmlDecode(Blank().Replace(found.Groups["words"].Value, " ").Trim())));

    [GeneratedRegex("<(h1|p)[^>]*>(?<words>.*?)</", RegexOptions.Singleline | RegexOptions.IgnoreCase)]
    private static partial Regex Paragraph();

    [GeneratedRegex(@"\s+")]
    private static partial Regex Blank();
}
