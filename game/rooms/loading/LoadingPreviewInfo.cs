using System.Numerics;
using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Global.Loading;

/// <summary>An object that the loading screen can show, with a title and a description.</summary>
/// <param name="PreviewScreenRotationAngles">Pitch, yaw and roll in degrees.</param>
public sealed record LoadingPreviewInfo(
    [property: SelectiveString("LoadingPreview")] string Name, Template Template, Vector3 PreviewScreenRotationAngles, string TitleKey,
    string DescriptionKey) : IInfo
{
    public string GetName() => Name;
}

public sealed class LoadingPreviewDatabase(IEnumerable<LoadingPreviewInfo> entities) : Database<LoadingPreviewInfo>(entities);
