using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Global.Clock;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.RoomPropertiesManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Box;

/// <summary>A chest, a neighbour's box or a tomb, shared by all players of the room. To change a box, change a copy and send it.</summary>
[NetworkType(254)]
public sealed class BoxInstance : IHaveId<string>, ISyncEntity
{
    /// <summary>Stands in the title of a tomb for a word that every player sees in his own language.</summary>
    public const string TombWord = "{tomb}";

    public string id;

    /// <summary>Tag of the building; null for a tomb.</summary>
    public string? buildingName;

    /// <summary>Title of a tomb: the name of its owner, <see cref="TombWord"/> and the number of his deaths.</summary>
    public string? title;

    public Guid ownerId;
    public BoxType type;

    /// <summary>Id of a tomb's mark on the map.</summary>
    public Guid markId;

    /// <summary>
    /// When the box was made, in milliseconds of the server's time. For a tomb, the start of the period after which it is hidden.
    /// </summary>
    public long createTime;

    public bool visible;

    /// <summary>Whether the box was taken down.</summary>
    public bool deleted;

    public int level;
    public Vector3 position;
    public Quaternion rotation = Quaternion.Identity;

    /// <summary>Number of slots.</summary>
    public int size;

    /// <summary>For a tomb: the id of the item that was the weapon of each weapon tab, or null.</summary>
    public List<string?>? savedWeapons;

    public int currentWeaponIndex;

    /// <summary>The object that shows the box on this client.</summary>
    [NonSerialized] public SceneObject? gameObject;

    public BoxInstance() : this(Guid.NewGuid().ToString())
    {
    }

    public BoxInstance(string id) => this.id = id;

    /// <summary>Makes a copy to be changed. It has no object in the scene.</summary>
    public BoxInstance(BoxInstance other)
    {
        (id, buildingName, title, ownerId, type, markId) =
            (other.id, other.buildingName, other.title, other.ownerId, other.type, other.markId);
        (createTime, visible, deleted, level) = (other.createTime, other.visible, other.deleted, other.level);
        (position, rotation, size) = (other.position, other.rotation, other.size);
        (savedWeapons, currentWeaponIndex) = (other.savedWeapons, other.currentWeaponIndex);
    }

    /// <summary>Looked up each time: saved records outlive the scene and must not keep a reference to it.</summary>
    private static IBoxManager Boxes => Bean<IBoxManager>();

    public string GetId() => id;

    public void SetId(string id) => this.id = id;

    public bool IsVoid() => type == BoxType.None;

    public bool IsPrefSave() => true;

    public void Release() => gameObject = null;

    /// <summary>Where the box stands. Null for a tomb, which lies where its owner has died, however far away.</summary>
    public Vector3? BuiltAt => deleted || type is BoxType.None or BoxType.Tomb ? null : position;

    public bool IsVisible() => visible && !deleted;

    public bool IsOpening() => Boxes.GetOpeningBoxId() == id;

    /// <summary>Returns the title in the player's language.</summary>
    public string TitleIn(ILocalizationManager texts)
    {
        if (type != BoxType.Tomb || title is null)
            return texts.Translate(buildingName ?? BuildingType.Tomb);
        // Translate nothing but the last such word: before it stands the name of a player, who may have written anything.
        var at = title.LastIndexOf(TombWord, StringComparison.Ordinal);
        return at < 0 ? title : $"{title[..at]}{texts.Translate(TombWord.Trim('{', '}'))}{title[(at + TombWord.Length)..]}";
    }

    /// <summary>Milliseconds until a tomb is hidden; 0 for everything else.</summary>
    public long TimeLeft() => type == BoxType.Tomb && Bean<ITimeManager>().GetServerTime(out var now)
        ? Math.Max(0, Boxes.TombLiveTimeMilliSec() + createTime - now) : 0;

    public InventoryItem? GetItemBySlot(int slot) => Boxes.GetItemBySlot(id, slot);

    public bool IsSlotFree(int slotID) => Boxes.IsSlotFree(id, slotID);

    public int GetItemStackCount(int slot) => GetItemBySlot(slot)?.stackSize ?? 0;

    public IItemInfo? GetSlotItemInfo(int slot) =>
        GetItemBySlot(slot) is { } item ? Bean<IDatabaseManager>().GetInfo<IItemInfo>(item.itemId) : null;

    /// <summary>Whether a larger kind of chest exists.</summary>
    public bool UpgradeAvailable() => type == BoxType.Chest && level < Boxes.GetMaxBoxLevel();

    /// <summary>Whether a larger kind of chest exists and the player has the gems for it.</summary>
    public bool CanBeUpgraded() => UpgradeAvailable()
        && Bean<ICurrenciesManager>().GetCurrencyAmount(CurrencyType.Gems) >= Boxes.GetBoxLevelInfo(level + 1).UpgradeCostHard;

    /// <summary>Makes a chest larger, for gems.</summary>
    public bool Upgrade()
    {
        var next = Boxes.GetBoxLevelInfo(level + 1);
        if (!CanBeUpgraded() || !Bean<ICurrenciesManager>().WithdrawCurrency(CurrencyType.Gems, next.UpgradeCostHard))
            return false;
        Boxes.ConcurrentChange(this, new(this) { level = level + 1, size = next.SlotsCount }, new() { givenGems = next.UpgradeCostHard });
        return true;
    }

    /// <summary>
    /// Puts a stack onto stacks of the same item and into free slots. If it doesn't fit, no request is sent and the handler is never
    /// called.
    /// </summary>
    public void AddItem(InventoryItem item, Action<bool>? responseHandler) => Give(item, responseHandler);

    /// <summary>Puts one stack after another into the box. Those that don't fit are left out.</summary>
    public void AddItems(List<InventoryItem> items)
    {
        if (items.Count > 0 && !Give(items[0], added => ItemAddResponseHandler(added, items)))
            AddItems(items[1..]);
    }

    /// <summary>Continues with the next stack once the first one is in the box.</summary>
    public void ItemAddResponseHandler(bool success, List<InventoryItem> nextItems)
    {
        if (success)
            AddItems(nextItems[1..]);
    }

    /// <summary>Removes items from a slot without asking the host.</summary>
    /// <param name="amount">0 removes the whole stack.</param>
    public void RemoveItem(int slot, int amount)
    {
        if (GetItemBySlot(slot) is not { } item)
            return;
        var left = amount == 0 ? 0 : item.stackSize - amount;
        if (left > 0)
            Boxes.UpdateItem(new(item) { stackSize = left });
        else
            Boxes.RemoveItem(item.id);
    }

    /// <inheritdoc cref="BoxExchange.Give"/>
    private bool Give(InventoryItem stack, Action<bool>? responseHandler) =>
        SceneContext.Instance.InjectDependenciesTo(new BoxExchange()).Give(this, stack, responseHandler);

    private static T Bean<T>() where T : class => SceneContext.Instance.GetBean<T>();
}
