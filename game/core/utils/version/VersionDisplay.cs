using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Common.BuildTools.Version;

/// <summary>Shows the version on a label, if it has been given both.</summary>
public sealed class VersionDisplay : Component, IPostResolved
{
    public Label? VersionLabel { get; set; }

    public BuildVersion? BuildVersion { get; set; }

    public void PostResolved()
    {
        if (VersionLabel.IsAlive() && BuildVersion is not null)
            VersionLabel.Text = BuildVersion.Version;
    }
}
