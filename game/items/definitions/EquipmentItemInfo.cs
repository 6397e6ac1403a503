using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.Items;

/// <summary>An item that the player wears or holds.</summary>
public abstract record EquipmentItemBase : ItemInfoBase
{
    public abstract EquipmentSlot GetSlotType();
}

/// <summary>A piece of clothing.</summary>
public sealed record EquipmentItemInfo([property: SelectiveString("EquipmentTypes")] string EquipmentType, EquipmentItemSlot SlotType)
    : EquipmentItemBase
{
    public override string GetName() => EquipmentType;

    public override EquipmentSlot GetSlotType() => (EquipmentSlot)SlotType;
}

public sealed class EquipmentDatabase(IEnumerable<EquipmentItemInfo> entities) : Database<EquipmentItemInfo>(entities);

/// <summary>An accessory, which fits into any of the four accessory slots.</summary>
public sealed record AccessoryInfo([property: SelectiveString("AccessoriesTypes")] string AccessoryType) : EquipmentItemBase
{
    public override string GetName() => AccessoryType;

    public override EquipmentSlot GetSlotType() => EquipmentSlot.AccessoryFirst;
}

public sealed class AccessoriesDatabase(IEnumerable<AccessoryInfo> entities) : Database<AccessoryInfo>(entities);
