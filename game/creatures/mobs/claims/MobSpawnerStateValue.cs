using System.Globalization;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>A player's claim to spawn the creature of a spawner. While it exists, nobody else spawns one there.</summary>
[NetworkType(250)]
public sealed class MobSpawnerStateValue : ISyncEntity, IHaveId<string>, IEquatable<MobSpawnerStateValue>
{
    /// <summary>Whether this stands for the absence of a claim.</summary>
    public bool isVoid;

    public int spawnerHash;
    public string spawnerHashString = "";
    public int mobDiedTimestamp;

    /// <summary>Persistent id of the player who has asked first.</summary>
    public Guid owner;

    public static MobSpawnerStateValue Of(int spawnerHash, Guid owner) =>
        new() { spawnerHash = spawnerHash, spawnerHashString = IdOf(spawnerHash), owner = owner };

    public static MobSpawnerStateValue None(int spawnerHash) =>
        new() { isVoid = true, spawnerHash = spawnerHash, spawnerHashString = IdOf(spawnerHash) };

    public static string IdOf(int spawnerHash) => spawnerHash.ToString(CultureInfo.InvariantCulture);

    public bool IsVoid() => isVoid;

    public bool IsPrefSave() => false;

    public string GetId() => spawnerHashString;

    public void SetId(string id) => spawnerHashString = id;

    public bool Equals(MobSpawnerStateValue? other) =>
        other is not null && other.spawnerHash == spawnerHash && other.mobDiedTimestamp == mobDiedTimestamp;

    public override bool Equals(object? obj) => Equals(obj as MobSpawnerStateValue);

    public override int GetHashCode() => HashCode.Combine(spawnerHash, mobDiedTimestamp);
}
