using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.Inventory;

namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>The weapons at hand. The one that is held is lit, and the key for the next one stands at that.</summary>
public sealed class WeaponBar : Component, IBean
{
    [Inject] private readonly IInventoryManager inventoryManager = null!;

    /// <summary>A cell for each tab.</summary>
    public IReadOnlyList<(ItemSlot Face, SceneObject Key)> Cells { get; set; } = [];

    /// <summary>Seen while the hand is empty.</summary>
    public Sprite? EmptyHand { get; set; }

    /// <param name="held">The weapon in the hand; none for a bare one.</param>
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
            face.Show(tab == current ? held ?? EmptyHand : inventoryManager.GetTabWeapon(tab) is { } weapon ? Icons.Get(weapon.GetIcon()) : null);
            face.IsChosen = tab == current && !isAlone;
            key.SetActive(!isAlone && tab == (current + 1) % Cells.Count);
        }
    }

    public void Take(int tab) => inventoryManager.TakeWeapon(tab);
}
