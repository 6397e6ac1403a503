using System.Globalization;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.Loot;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Trash;

/// <summary>
/// Something that moves and can be picked up, such as a fish. Either a thing on a loaded tile, or the room's record that it was picked up.
/// Only the existence of the record counts, not its values.
/// </summary>
[NetworkType(243)]
public sealed class TrashObjectData : IHaveId<string>, ISyncEntity, ISubBean, IPostInject, IEquatable<TrashObjectData>
{
    public TrashType type;

    /// <summary>The thing's id, made from its type and position.</summary>
    public int hash;

    /// <summary>False while the thing is gone because it was picked up.</summary>
    public bool enabled = true;

    public string trashObjectInfoName = "";

    /// <summary>The coordinates of the thing's tile.</summary>
    public int xCoord;

    /// <inheritdoc cref="xCoord"/>
    public int zCoord;

    [NotSerialized, NonSerialized] public TrashObjectInfo? info;
    [NotSerialized, NonSerialized] public LootInfo? lootInfo;

    /// <summary>The object that shows the thing; null in a record that was sent or saved.</summary>
    [NotSerialized, NonSerialized] public SceneObject? go;

    /// <summary>Whether a building covers the thing.</summary>
    [NotSerialized, NonSerialized] public bool isCovered;

    [Inject] private readonly IDatabaseManager databaseManager = null!;

    public TrashObjectData()
    {
    }

    public TrashObjectData(string kind, SceneObject thing, TileCoord coord) =>
        (trashObjectInfoName, go, xCoord, zCoord) = (kind, thing, coord.X, coord.Z);

    public TrashObjectData(TrashObjectData other) =>
        (hash, xCoord, zCoord, type, trashObjectInfoName) = (other.hash, other.xCoord, other.zCoord, other.type, other.trashObjectInfoName);

    public TileCoord Coord => new(xCoord, zCoord);

    public void PostInject()
    {
        enabled = true;
        info = databaseManager.FindInfo<TrashObjectInfo>(trashObjectInfoName);
        if (info is null)
            return;
        type = info.Type;
        lootInfo = databaseManager.GetInfo<LootInfo>(info.LootType);
        if (go?.Transform.Position is { } place)
            hash = DrelanUtils.HashCodeCombine(StableHash.Of(place.X), StableHash.Of(place.Z), (int)type);
    }

    public string GetId() => hash.ToString(CultureInfo.InvariantCulture);

    public void SetId(string id) => hash = int.Parse(id, CultureInfo.InvariantCulture);

    /// <summary>A thing that is there needs no record.</summary>
    public bool IsVoid() => enabled;

    public bool IsPrefSave() => true;

    public bool IsEnabled() => enabled;

    public void SetEnabled(bool value)
    {
        enabled = value;
        Show();
    }

    public void SetCovered(bool value)
    {
        isCovered = value;
        Show();
    }

    private void Show()
    {
        if (go.IsAlive())
            go.SetActive(enabled && !isCovered);
    }

    public bool Equals(TrashObjectData? other) => other is not null && hash == other.hash;

    public override bool Equals(object? obj) => Equals(obj as TrashObjectData);

    public override int GetHashCode() => hash;
}
