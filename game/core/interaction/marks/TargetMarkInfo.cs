using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.TargetMark;

/// <param name="TargetMarkName">One of <see cref="SelectiveStrings.TargetMarkType"/>.</param>
/// <param name="TargetMarkObjectTemplate">Template of the mark's element on the game screen.</param>
public sealed record TargetMarkInfo(
    [property: SelectiveString("TargetMarkNames")] string TargetMarkName, TargetMarkObject TargetMarkObjectTemplate) : IInfo
{
    public string GetName() => TargetMarkName;
}

public sealed class TargetMarkDataBase(IEnumerable<TargetMarkInfo> entities) : Database<TargetMarkInfo>(entities);
