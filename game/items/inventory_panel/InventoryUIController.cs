using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerStats;

namespace Drelan.Kesh.Mission.Inventory;

[Singleton]
[PostResolveDependency(typeof(IInventoryManager), typeof(IEffectsManager))]
public sealed class InventoryUIController : ItemGridPanel, IInventoryUIController, IPostResolved
{
    /// <summary>Number of locked cells after the last slot, as long as the inventory can be expanded.</summary>
    private const int BlockedSlotsCount = 10;

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly InventoryView view = null!;
    [Inject] private readonly ICommonGameUIController commonGameUIController = null!;
    [Inject] private readonly IAnnouncementsManager announcementsManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly IPlayerStatsManager playerStatsManager = null!;
    [Inject] private readonly IEffectsManager effectsManager = null!;

    private ItemStats stats = null!;
    private InventoryFigure figure = null!;
    private EquipmentUISlot? draggingEquipment;
    private EquipmentUISlot? wornSelection;

    protected override ItemGrid Bag => view.Bag;

    public void PostResolved()
    {
        stats = context.InjectDependenciesTo(new ItemStats());
        figure = context.InjectDependenciesTo(new InventoryFigure(view, Engine.Module<Screen>()));
        foreach (var slot in view.EquipmentSlots)
            slot.Controller = this;
        Listen();
        effectsManager.AddListener<OnEffectEvent>(OnEffect, EventContextType.Scene);
    }

    public void OpenCloseInventory()
    {
        if (view.IsActive())
            Close();
        else
        {
            commonGameUIController.CloseAllScreens();
            view.Open();
        }
    }

    public void Close()
    {
        if (!view.IsActive())
            return;
        view.Close();
        commonGameUIController.Open();
    }

    public new bool IsActive() => view.IsActive();

    public override void OnOpen()
    {
        figure.Open();
        base.OnOpen();
    }

    public override void OnClose()
    {
        base.OnClose();
        figure.Close();
    }

    public override void OnFocusLost()
    {
        base.OnFocusLost();
        draggingEquipment = null;
    }

    public bool CanExpandInventory() => InventoryManager.CanExpandInventory();

    public IReadOnlyList<ItemUISlot> GetSlots() => Bag.Cells;

    public ItemUISlot? GetSlotItemName(out string itemId)
    {
        itemId = GetSelectedItem()?.itemId ?? "";
        return itemId.Length > 0 ? Bag.Cells[SelectedSlot] : null;
    }

    public void UseItem(ConsumableItemInfo consumableItemInfo) => InventoryManager.UseConsumableItem(consumableItemInfo);

    public void UnequipItem(EquipmentUISlot equipmentSlot) => InventoryManager.UnequipToInventory(equipmentSlot.GetSlotType());

    public void SelectEquipment(EquipmentUISlot equipmentSlot)
    {
        DeselectAll();
        ShowWorn(equipmentSlot);
    }

    /// <summary>Takes off the item that is selected on the figure, or uses the one that is selected in the bag.</summary>
    public override void UseSelectedItem()
    {
        if (wornSelection is { } slot)
            UnequipItem(slot);
        else
            base.UseSelectedItem();
    }

    public void SwitchWeapon() => InventoryManager.SwitchWeaponTab();

    public void SwitchWeapon(int tab) => InventoryManager.TakeWeapon(tab);

    public void SetDraggingEquipment(EquipmentUISlot slot, Transform itemTransform) => draggingEquipment = slot;

    public bool OnEquipmentDragEnd()
    {
        if (draggingEquipment is not { } equipment)
            return false;
        draggingEquipment = null;
        var ui = Engine.Module<UserInterface>();
        var under = ui.ElementsAt(ui.Latest.Position);
        if (FirstOf<InventoryContent>(under) is null)
            return false;
        InventoryManager.UnequipToInventory(equipment.GetSlotType(), FirstOf<ItemUISlot>(under)?.SlotIndex ?? -1);
        return true;
    }

    protected override bool Drop(ItemUISlot dragged, IReadOnlyList<SceneObject> under)
    {
        if (FirstOf<EquipmentUIArea>(under) is not null && dragged.Item is EquipmentItemBase)
        {
            int? tab = dragged.Item is WeaponInfo { HasTab: true }
                && view.WeaponTabs.Index().FirstOrDefault(row => under.Contains(row.Item.Button.SceneObject)) is (var found, not null)
                    ? found : null;
            InventoryManager.EquipFromSlot(dragged.SlotIndex, tab);
        }
        else if (FirstOf(under, except: dragged) is { SlotIndex: >= 0 } target)
        {
            InventoryManager.MoveItem(dragged.SlotIndex, target.SlotIndex);
            DeselectAll();
        }
        else if (IsCanDrop() && (FirstOf<InventoryFrame>(under) is null || under is [var top, ..]
            && top.Get<InventoryDropOutArea>() is not null))
            InventoryManager.DropInventoryItem(dragged.SlotIndex);
        else
            return false;
        return true;
    }

    protected override void Refresh()
    {
        var (selected, item) = (wornSelection, wornSelection?.Item);
        ShowBag(CanExpandInventory() ? BlockedSlotsCount : 0);
        var (size, free) = (InventoryManager.GetInventorySize(), InventoryManager.PlanSlots().FreeCount);
        view.Fullness.Text = $"{size - free} / {size}";
        foreach (var slot in view.EquipmentSlots)
            slot.SetData(InventoryManager.GetEquippedItem(slot.SlotType));
        for (var tab = 0; tab < view.WeaponTabs.Count; tab++)
        {
            var face = view.WeaponTabs[tab].Face;
            face.Show(InventoryManager.GetTabWeapon(tab) is { } weapon ? Icons.Get(weapon.GetIcon()) : null);
            face.IsChosen = tab == InventoryManager.GetCurrentWeaponTab();
        }
        figure.Dress();
        ShowStats();
        if (item is not null && selected?.Item == item)
            ShowWorn(selected);
    }

    protected override void OnSelectionChanged()
    {
        ShowWorn(null);
        view.ShowSelection(GetSelectedItem(), GetSelectedItemInfo(), IsUsable(), IsCanDrop());
    }

    protected override void Refuse(string key) => Say(localizationManager.Translate(key), Theme.LightRed);

    protected override void BeforeUse(ConsumableItemInfo item)
    {
        if (stats.UseTextOf(item) is { Length: > 0 } text)
            Say(text, Theme.Sprout);
        // A second helping only restarts the effect of the first one.
        if (item.Category == ConsumableCategory.Food)
            view.ApplyButton.NoteChange();
    }

    protected override void OnDestroyed() => figure?.Dispose();

    private void ShowWorn(EquipmentUISlot? selected)
    {
        wornSelection = selected;
        foreach (var slot in view.EquipmentSlots)
            slot.Face.IsChosen = slot == selected;
        if (selected?.Item is { } item)
            view.ShowWorn(item);
    }

    private void Say(string text, Color color)
    {
        var place = Bag.Cells[SelectedSlot].Transform.Position;
        announcementsManager.ShowAnnouncement(text, color, place, false);
    }

    private void OnEffect(OnEffectEventParameters parameters)
    {
        if (IsOpened)
            ShowStats();
    }

    private void ShowStats()
    {
        var rows = playerStatsManager.GetStatUIInfoList().Select(row => new StatRows.Row(
            DatabaseManager.GetInfo<PlayerStatInfo>(row.StatName)?.StatIcon ?? "", localizationManager.Translate(row.StatName),
                TextOf(row), Theme.Ink));
        if (InventoryManager.GetEquippedItem(EquipmentSlot.RightHand) is WeaponInfo weapon)
            rows = rows.Prepend(new("broadsword", localizationManager.Translate("DamageTooltip"), DamageOf(weapon), Theme.Ink));
        view.Stats.Show([.. rows]);
    }

    /// <summary>The damage of a weapon in the player's right hand. That of a bow includes the arrows that he has put on.</summary>
    private string DamageOf(WeaponInfo weapon)
    {
        var arrows = weapon.Range > 0 ? InventoryManager.GetEquippedItem(EquipmentSlot.LeftHand) as WeaponInfo : null;
        return $"{weapon.DamageMin + (arrows?.DamageMin ?? 0)}-{weapon.DamageMax + (arrows?.DamageMax ?? 0)}";
    }

    private string TextOf(StatUIInfo row) => row.Value > 0 && row.GetRoundedValue() == 0
        ? $"<{localizationManager.Number(1, row.Postfix)}"
        : row.GetOutputString(localizationManager);
}
