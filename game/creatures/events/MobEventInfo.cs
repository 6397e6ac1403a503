using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>The data of a scripted fight.</summary>
/// <param name="Layout">Name of a template with a <see cref="MobEventPlace"/>.</param>
public sealed record MobEventInfo([property: SelectiveString("MobEventNames")] string MobEventName, string Layout) : IInfo
{
    public string GetName() => MobEventName;
}

public sealed class MobEventDatabase(IEnumerable<MobEventInfo> entities) : Database<MobEventInfo>(entities);

/// <summary>The places of the creatures in a scripted fight, relative to the place of the fight.</summary>
public sealed class MobEventPlace : Component
{
    public IReadOnlyList<MobEventSpawner> MobPlaces { get; set; } = [];
}

/// <param name="MobName">Tag of the creature's type.</param>
/// <param name="Place">A child object of the layout.</param>
public readonly record struct MobEventSpawner([property: SelectiveString("MobTypes")] string MobName, SceneObject Place);
