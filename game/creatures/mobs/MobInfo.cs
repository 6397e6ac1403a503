using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Creatures;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>The data of a type of wild creature. Distances are in metres, times in seconds.</summary>
/// <param name="MobType">Tag of the type, which is also the name of its template.</param>
public sealed record MobInfo([property: SelectiveString("MobTypes")] string MobType) : IMobInfo
{
    /// <summary>The behaviour while no player is near.</summary>
    [SelectiveString("MobBehaviours")]
    public string IdleBehaviourId { get; init; } = "";

    /// <summary>The behaviour when the creature has noticed a player or was hit.</summary>
    [SelectiveString("MobBehaviours")]
    public string ActiveBehaviourId { get; init; } = "";

    [SelectiveString("MobBehaviours")]
    public string DieBehaviourId { get; init; } = "";

    /// <summary>Translation key of the creature's name.</summary>
    public string MobTitle { get; init; } = "";

    public string Code { get; init; } = "";

    public float MaxHealth { get; init; } = 1;

    public float MinActivateDistance { get; init; }

    public float MaxActivateDistance { get; init; }

    /// <summary>Distance by which the creature follows players farther than it notices them.</summary>
    public float AdditionalChaiseDistance { get; init; }

    /// <summary>Whether <see cref="MobBase.MovementCurve"/> adds to the movement of the animations.</summary>
    public bool UseMoveCurve { get; init; }

    public bool CanFlight { get; init; }

    /// <summary>
    /// Cosine of half the angle in which the creature notices players: -1 is all around, 0 the half circle in front of it.
    /// </summary>
    public float VisionSectorDotFactor { get; init; } = -1;

    /// <summary>Time after the creature's death in which its spawner stays empty.</summary>
    public float RespawnCooldown { get; init; }

    /// <summary>Tag of the creature's loot table.</summary>
    [SelectiveString("LootTypes")]
    public string LootType { get; init; } = "";

    /// <summary>A random distance between the two limits. Every read returns another one.</summary>
    public float ActivateDistance => Random.Shared.Range(MinActivateDistance, MaxActivateDistance);

    public string GetName() => MobType;

    public string GetTitle() => MobTitle;

    public string GetCode() => Code;

    public string GetLoot() => LootType;
}

public sealed class MobDatabase(IEnumerable<MobInfo> entities) : Database<MobInfo>(entities);
