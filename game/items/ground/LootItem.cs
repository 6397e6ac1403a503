using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>A stack that lies on the ground. Two with the same id are the same stack, whatever else they say.</summary>
[NetworkType(251)]
public sealed class LootItem : IHaveId<string>, ISyncEntity, ISubBean, IPostInject, IEquatable<LootItem>
{
    /// <summary>More than any stack can hold.</summary>
    private const int MaxCount = 100_000;

    public string id;
    public string itemName = "";
    public int count;
    public Vector3 position;
    public Quaternion rotation = Quaternion.Identity;

    /// <summary>Server time of the drop, in milliseconds since 1970.</summary>
    public long time;

    /// <summary>What shows it here.</summary>
    [NonSerialized] public SceneObject? gameObject;

    /// <summary>None for a tag that the content does not know.</summary>
    [NonSerialized] public IItemInfo? itemInfo;

    [Inject] private readonly IDatabaseManager databaseManager = null!;

    public LootItem() : this(Guid.NewGuid().ToString())
    {
    }

    public LootItem(string id) => this.id = id;

    public LootItem(LootItem other)
    {
        (id, itemName, count) = (other.id, other.itemName, other.count);
        (position, rotation, time) = (other.position, other.rotation, other.time);
    }

    public void PostInject() =>
        itemInfo = databaseManager.ContainsInfo(itemName) ? databaseManager.GetInfo(itemName) as IItemInfo : null;

    public bool IsVoid() => count == 0;

    public bool IsPrefSave() => true;

    public bool IsSound() => count is >= 0 and <= MaxCount && float.IsFinite(position.LengthSquared());

    public string GetId() => id;

    public void SetId(string id) => this.id = id;

    public bool Equals(LootItem? other) => other is not null && id == other.id;

    public override bool Equals(object? obj) => Equals(obj as LootItem);

    public override int GetHashCode() => id.GetHashCode(StringComparison.Ordinal);
}
