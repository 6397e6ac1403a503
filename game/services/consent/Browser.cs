using System.ComponentModel;
using System.Diagnostics;

namespace Drelan.Kesh.Global.Consent;

/// <summary>The player's own browser.</summary>
public static class Browser
{
    /// <summary>Shows a page or a file. Without a browser, the log tells where to look.</summary>
    public static void Open(string link)
    {
        if (!Uri.TryCreate(link, UriKind.Absolute, out var address) || !(address.IsFile || address.Scheme == Uri.UriSchemeHttps))
            return;
        try
        {
            using var _ = Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true });
        }
        catch (Exception exception) when (exception is Win32Exception or FileNotFoundException)
        {
            GameEngine.Current.Log.Warning($"There is no browser to show {link}");
        }
    }
}
