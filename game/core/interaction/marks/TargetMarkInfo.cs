using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.TargetMark;

/// <param name="TargetMarkName">One of <see cref="SelectiveStrings.TargetMarkType"/>.</param>
/// <param name="TargetMarkObjectTemplate">What the game screen shows for each mark of that kind, from the pool.</param>
public sealed record TargetMarkInfo(string TargetMarkName, TargetMarkObject TargetMarkObjectTemplate) : IInfo
{
    public string GetName() => TargetMarkName;
}

public sealed class TargetMarkDataBase(IEnumerable<TargetMarkInfo> entities) : Database<TargetMarkInfo>(entities);
