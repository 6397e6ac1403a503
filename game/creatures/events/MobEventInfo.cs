using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>A scripted fight.</summary>
/// <param name="Layout">Template with a <see cref="MobEventPlace"/>.</param>
public sealed record MobEventInfo([property: SelectiveString("MobEventNames")] string MobEventName, string Layout) : IInfo
{
    public string GetName() => MobEventName;
}

public sealed class MobEventDatabase(IEnumerable<MobEventInfo> entities) : Database<MobEventInfo>(entities);

/// <summary>Where the creatures of a scripted fight stand, as seen from its place.</summary>
public sealed class MobEventPlace : Component
{
    public IReadOnlyList<MobEventSpawner> MobPlaces { get; set; } = [];
}

/// <param name="MobName">Tag of the creature's kind.</param>
/// <param name="Place">Below the layout's object.</param>
public readonly record struct MobEventSpawner(string MobName, SceneObject Place);
