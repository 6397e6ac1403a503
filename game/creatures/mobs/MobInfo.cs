using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Creatures;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>A kind of wild creature. Distances are metres, times seconds.</summary>
/// <param name="MobType">Its tag, which also names its template.</param>
public sealed record MobInfo([property: SelectiveString("MobTypes")] string MobType) : IMobInfo
{
    /// <summary>What it does while nobody is near.</summary>
    [SelectiveString("MobBehaviours")]
    public string IdleBehaviourId { get; init; } = "";

    /// <summary>What it does when it has noticed somebody or was hit.</summary>
    [SelectiveString("MobBehaviours")]
    public string ActiveBehaviourId { get; init; } = "";

    [SelectiveString("MobBehaviours")]
    public string DieBehaviourId { get; init; } = "";

    /// <summary>Text key of its name.</summary>
    public string MobTitle { get; init; } = "";

    public string Code { get; init; } = "";

    public float MaxHealth { get; init; } = 1;

    public float MinActivateDistance { get; init; }

    public float MaxActivateDistance { get; init; }

    /// <summary>How much farther than it notices somebody it goes after him.</summary>
    public float AdditionalChaiseDistance { get; init; }

    /// <summary>Its movement is helped along by a curve.</summary>
    public bool UseMoveCurve { get; init; }

    public bool CanFlight { get; init; }

    /// <summary>It notices who is more before it than this: -1 is all round, 0 the half circle before it.</summary>
    public float VisionSectorDotFactor { get; init; } = -1;

    /// <summary>How long its place stays empty after its death.</summary>
    public float RespawnCooldown { get; init; }

    /// <summary>Tag of its loot table.</summary>
    [SelectiveString("LootTypes")]
    public string LootType { get; init; } = "";

    /// <summary>A new one at every reading.</summary>
    public float ActivateDistance => Random.Shared.Range(MinActivateDistance, MaxActivateDistance);

    public string GetName() => MobType;

    public string GetTitle() => MobTitle;

    public string GetCode() => Code;

    public string GetLoot() => LootType;
}

public sealed class MobDatabase(IEnumerable<MobInfo> entities) : Database<MobInfo>(entities);
