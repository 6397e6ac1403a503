using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.Items;

/// <summary>A weapon or shield, held in one or both hands.</summary>
public record WeaponInfo([property: SelectiveString("WeaponTypes")] string WeaponType) : EquipmentItemBase
{
    /// <summary>Template of the object in the player's hand.</summary>
    public string Prefab { get; init; } = "";

    public WeaponSlot SlotType { get; init; } = WeaponSlot.RightHand;

    public int DamageMin { get; init; }

    public int DamageMax { get; init; }

    /// <summary>Whether the weapon occupies both hands.</summary>
    public bool IsTwoHanded { get; init; }

    /// <summary>Whether the weapon has a place among the weapons at hand. Shields and arrows haven't: they go with any of these.</summary>
    public bool HasTab => IsTwoHanded || SlotType == WeaponSlot.RightHand;

    /// <summary>Range of a ranged weapon in metres; 0 for melee weapons.</summary>
    public float Range { get; init; }

    /// <summary>Animations of a player who holds the weapon.</summary>
    public ClipSet? Animations { get; init; }

    /// <summary>Templates of the particle effects for the three strikes of a combo.</summary>
    public string FirstAttackPS { get; init; } = "";

    public string SecondAttackPS { get; init; } = "";

    public string ThirdAttackPS { get; init; } = "";

    public int DurabilityLoss { get; init; } = 1;

    public override string GetName() => WeaponType;

    public override EquipmentSlot GetSlotType() => (EquipmentSlot)SlotType;

    public string GetPrefab() => Prefab;

    public ClipSet? GetAnimatorOverrideController() => Animations;

    public int GetDamageMin() => DamageMin;

    public int GetDamageMax() => DamageMax;

    public int GetDurabilityLoss() => DurabilityLoss;

    /// <summary>Returns a random damage for one hit.</summary>
    public int GetDamage() => GameEngine.Current.Random.Next(DamageMin, DamageMax + 1);
}

public sealed class WeaponsDatabase(IEnumerable<WeaponInfo> entities) : Database<WeaponInfo>(entities);
