using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Common.BuildTools.Version;

/// <summary>Shows the version of the build on a label. Does nothing if either is missing.</summary>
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
