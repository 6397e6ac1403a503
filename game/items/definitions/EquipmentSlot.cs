namespace Drelan.Kesh.Mission.Items;

/// <summary>The slots for worn and held items. Used as keys of a player's equipment.</summary>
public enum EquipmentSlot
{
    Hat = 0,
    Chest = 1,
    Pants = 2,
    Boots = 3,
    Gloves = 4,
    LeftHand = 5,
    RightHand = 6,
    AccessoryFirst = 7,
    AccessorySecond = 8,
    AccessoryThird = 9,
    AccessoryFourth = 10,
}

/// <summary>The slots for clothes, with the numbers of <see cref="EquipmentSlot"/>.</summary>
public enum EquipmentItemSlot
{
    Hat = 0,
    Chest = 1,
    Pants = 2,
    Boots = 3,
    Gloves = 4,
}

/// <summary>The hands, with the numbers of <see cref="EquipmentSlot"/>.</summary>
public enum WeaponSlot
{
    LeftHand = 5,
    RightHand = 6,
}
