using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.Inventory;

namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>Shows the player's weapons. The one in his hand is lit, and the next one shows the key for switching to it.</summary>
public sealed class WeaponBar : Component, IBean
{
    [Inject] private readonly IInventoryManager inventoryManager = null!;

    /// <summary>The cells, one for each weapon tab.</summary>
    public IReadOnlyList<(ItemSlot Face, SceneObject Key)> Cells { get; set; } = [];

    /// <summary>Shown while the player's hand is empty.</summary>
    public Sprite? EmptyHand { get; set; }

    /// <param name="held">Icon of the weapon in the player's hand, or null.</param>
    public void Show(Sprite? held)
    {
        var current = inventoryManager.GetCurrentWeaponTab();
        var isAlone = true;
        for (var tab = 0; tab < Cells.Count; tab++)
            isAlone &= tab == current || inventoryManager.GetTabWeapon(tab) is null;
        for (var tab = 0; tab < Cells.Count; tab++)
        {
            var (face, key) = Cells[tab];
            face.SceneObject.SetActive(tab == current || !isAlone);
            face.Show(tab == current ? held ?? EmptyHand
                : inventoryManager.GetTabWeapon(tab) is { } weapon ? Icons.Get(weapon.GetIcon())
                : null);
            face.IsChosen = tab == current && !isAlone;
            key.SetActive(!isAlone && tab == (current + 1) % Cells.Count);
        }
    }

    public void Take(int tab) => inventoryManager.TakeWeapon(tab);
}
