using Drelan.Kesh.Mission.Inventory;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerFight;
using Drelan.Kesh.Mission.PlayerPropertiesManager;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>Dresses every avatar in the equipment and the look that its player has published.</summary>
internal sealed class PlayerDresser(string fistWeaponId, Action<Hittable> onHit) : ISubBean
{
    public const string CustomizationProperty = "CustomizationState";

    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IPlayerPropertiesManager playerPropertiesManager = null!;

    private readonly List<string> clothes = [];
    private readonly List<string> weapons = [];

    /// <summary>The weapon in the local player's right hand, or his fists if it is empty.</summary>
    public WeaponInfo? CurrentWeapon { get; private set; }

    /// <summary>Raised when the local player has another weapon in his right hand.</summary>
    public event Action<WeaponInfo?>? WeaponChanged;

    public void Dress(NetworkPlayer player)
    {
        if (playerPropertiesManager.GetProperty<Dictionary<int, string>>(
            player.PlayerId, InventoryManager.EquipmentStatePreferenceKey) is { } equipment)
            ApplyEquipment(player, equipment.Values);
        else if (player.IsMine)
            ApplyEquipment(player, []);
        RefreshLook(player);
    }

    public void RefreshLook(NetworkPlayer player)
    {
        if (playerPropertiesManager.GetProperty<CustomizationState>(player.PlayerId, CustomizationProperty) is { } look)
            player.SceneObject.Get<AvatarLooks>()!.Apply(look);
    }

    public void OnPropertiesChanged(NetworkPlayer player, IReadOnlyDictionary<string, object?> changed)
    {
        if (changed.GetValueOrDefault(InventoryManager.EquipmentStatePreferenceKey) is Dictionary<int, string> equipment)
            ApplyEquipment(player, equipment.Values);
        if (changed.GetValueOrDefault(CustomizationProperty) is CustomizationState look)
            player.SceneObject.Get<AvatarLooks>()!.Apply(look);
    }

    public void ApplyEquipment(NetworkPlayer player, IEnumerable<string> items)
    {
        clothes.Clear();
        weapons.Clear();
        WeaponInfo? rightHand = null;
        foreach (var item in items.Distinct())
        {
            if (databaseManager.FindInfo<EquipmentItemInfo>(item) is not null)
                clothes.Add(item);
            else if (databaseManager.FindInfo<WeaponInfo>(item) is { } weapon)
            {
                weapons.Add(item);
                if (weapon.GetSlotType() == EquipmentSlot.RightHand)
                    rightHand = weapon;
            }
        }
        if (rightHand is null)
        {
            weapons.Add(fistWeaponId);
            rightHand = databaseManager.FindInfo<WeaponInfo>(fistWeaponId);
        }
        player.SceneObject.Get<AvatarLooks>()!.DressModel(clothes);
        player.SceneObject.Get<AvatarCombat>()!.PlaceWeaponToHand(weapons, out _, player.IsMine ? onHit : null);
        // Every change of the inventory gets here, but only another weapon may raise the event: it interrupts an attack.
        if (!player.IsMine || CurrentWeapon == rightHand)
            return;
        CurrentWeapon = rightHand;
        WeaponChanged?.Invoke(rightHand);
    }
}
