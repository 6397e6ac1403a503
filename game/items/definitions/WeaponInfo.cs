using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.Items;

/// <summary>Something to hold in a hand and strike with, or a shield.</summary>
public record WeaponInfo([property: SelectiveString("WeaponTypes")] string WeaponType) : EquipmentItemBase
{
    /// <summary>Template of what the hand holds.</summary>
    public string Prefab { get; init; } = "";

    public WeaponSlot SlotType { get; init; } = WeaponSlot.RightHand;

    public int DamageMin { get; init; }

    public int DamageMax { get; init; }

    /// <summary>Takes both hands.</summary>
    public bool IsTwoHanded { get; init; }

    /// <summary>Metres that it shoots; 0 for what has to touch.</summary>
    public float Range { get; init; }

    /// <summary>How its holder moves.</summary>
    public ClipSet? Animations { get; init; }

    /// <summary>Templates of what the three strikes of a combo leave in the air.</summary>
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

    /// <summary>Rolls the damage of one hit.</summary>
    public int GetDamage() => GameEngine.Current.Random.Next(DamageMin, DamageMax + 1);
}

public sealed class WeaponsDatabase(IEnumerable<WeaponInfo> entities) : Database<WeaponInfo>(entities);
