using System.Numerics;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>An attack of a creature. Times are in seconds from the start of its clip, distances in metres.</summary>
/// <param name="OverrideController">The clip for the animator's state "Attack".</param>
public sealed record AttackAction(ClipSet OverrideController)
{
    public float DamageMin { get; init; }

    public float DamageMax { get; init; }

    /// <summary>Size of the box around the creature's weapon in which players are hit.</summary>
    public Vector3 DamageBoxExtends { get; init; }

    public float HitTime { get; init; }

    /// <summary>How long the attack hurts players, once in each frame. 0 is a single hit.</summary>
    public float HitLength { get; init; }

    /// <summary>Distance to the target from which the attack can begin.</summary>
    public float AttackDistance { get; init; }

    /// <summary>Tags of the effects for players who are hit.</summary>
    [SelectiveString("EffectsTypes")]
    public IReadOnlyList<string> Effects { get; init; } = [];

    public float GetDamage() => Random.Shared.Range(DamageMin, DamageMax);
}
