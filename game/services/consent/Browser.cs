using System.ComponentModel;
using System.Diagnostics;

namespace Drelan.Kesh.Global.Consent;

/// <summary>Opens pages in the player's web browser.</summary>
public static class Browser
{
    /// <summary>Opens a local file or an HTTPS address and ignores all other links. If there is no browser, the link is logged.</summary>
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
            GameEngine.Current.Log.Warning($"No browser could be opened for {link}");
        }
    }
}
