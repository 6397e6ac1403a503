using System.Numerics;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>One way to attack. Times are seconds from the start of its clip, distances metres.</summary>
/// <param name="OverrideController">Its clip for the state "Attack".</param>
public sealed record AttackAction(ClipSet OverrideController)
{
    public float DamageMin { get; init; }

    public float DamageMax { get; init; }

    /// <summary>Whole edges of the box that hurts, round the creature's weapon.</summary>
    public Vector3 DamageBoxExtends { get; init; }

    public float HitTime { get; init; }

    /// <summary>How long it goes on hurting, once in each frame; 0 is a single blow.</summary>
    public float HitLength { get; init; }

    /// <summary>How near the target has to be for it to begin.</summary>
    public float AttackDistance { get; init; }

    /// <summary>Tags of what comes over whoever is hit.</summary>
    [SelectiveString("EffectsTypes")]
    public IReadOnlyList<string> Effects { get; init; } = [];

    public float GetDamage() => Random.Shared.Range(DamageMin, DamageMax);
}
