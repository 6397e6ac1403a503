using System.Globalization;
using System.Text;

namespace Drelan.Engine;

/// <summary>
/// Converts save keys to file names and back. Capital letters get a "+" in front, as some disks ignore case, and special characters become
/// codes: "PlayerState" is saved as "+player+state".
/// </summary>
internal static class FileNames
{
    /// <summary>The file name for an empty key.</summary>
    private const string Nameless = "%";

    public static string Of(string key)
    {
        if (key.Length == 0)
            return Nameless;
        var name = new StringBuilder(key.Length + 8);
        foreach (var part in Encoding.UTF8.GetBytes(key))
            _ = (char)part switch
            {
                >= 'a' and <= 'z' or >= '0' and <= '9' or '-' or '_' => name.Append((char)part),
                >= 'A' and <= 'Z' => name.Append('+').Append((char)(part | 0x20)),
                _ => name.Append('%').Append(part.ToString("x2", CultureInfo.InvariantCulture)),
            };
        return name.ToString();
    }

    public static string KeyOf(string name)
    {
        if (name == Nameless)
            return "";
        var key = new List<byte>(name.Length);
        for (var at = 0; at < name.Length; at++)
            if (name[at] == '+' && at + 1 < name.Length)
                key.Add((byte)char.ToUpperInvariant(name[++at]));
            else if (name[at] == '%' && at + 2 < name.Length
                && byte.TryParse(name.AsSpan(at + 1, 2), NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var code))
            {
                key.Add(code);
                at += 2;
            }
            else
                key.Add((byte)name[at]);
        return Encoding.UTF8.GetString([.. key]);
    }
}
