using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>A stack of items on the ground. Stacks with the same id are equal, whatever else differs.</summary>
[NetworkType(251)]
public sealed class LootItem : IHaveId<string>, ISyncEntity, ISubBean, IPostInject, IEquatable<LootItem>
{
    /// <summary>Stacks with more items than this are invalid, on the ground and in boxes.</summary>
    internal const int MaxCount = 100_000;

    public string id;
    public string itemName = "";
    public int count;
    public Vector3 position;
    public Quaternion rotation = Quaternion.Identity;

    /// <summary>Server time at which the stack was dropped, in milliseconds since 1970.</summary>
    public long time;

    /// <summary>The object that shows the stack on this client.</summary>
    [NonSerialized] public SceneObject? gameObject;

    /// <summary>Definition of the item; null if the content doesn't have it.</summary>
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

    public void PostInject() => itemInfo = databaseManager.FindInfo<IItemInfo>(itemName);

    public bool IsVoid() => count == 0;

    public bool IsPrefSave() => true;

    public bool IsSound() => count is >= 0 and <= MaxCount && float.IsFinite(position.LengthSquared());

    public void Release() => gameObject = null;

    public string GetId() => id;

    public void SetId(string id) => this.id = id;

    public bool Equals(LootItem? other) => other is not null && id == other.id;

    public override bool Equals(object? obj) => Equals(obj as LootItem);

    public override int GetHashCode() => id.GetHashCode(StringComparison.Ordinal);
}
