using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>
/// The records of a world's characters, and of the search for one. The host saves them for the next session, and every client has a copy.
/// </summary>
internal sealed class NPCRecords : ISubBean
{
    public const string Key = "NPCsState";

    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly IRoomPropertiesManager roomPropertiesManager = null!;

    private NPCsState state = new();

    /// <summary>Whether records have changed. All changes of a frame are saved together at its end.</summary>
    public bool IsSaveDue { get; private set; }

    /// <summary>A copy of all records, so that they can be changed while it is read.</summary>
    public NPCSaveableState[] All => [.. state.NPCs];

    /// <summary>The records that the host has saved in the last session.</summary>
    public NPCsState Load() => preferenceManager.LoadValue(Key, new NPCsState()) ?? new();

    /// <summary>The records that the host shares with the guests. Null if there are none yet.</summary>
    public NPCsState? Shared() => roomPropertiesManager.GetProperty<NPCsState>(Key);

    public void Take(NPCsState other)
    {
        other.NPCs ??= [];
        state = other;
    }

    public void Share() => roomPropertiesManager.SetProperty(Key, state, safe: false);

    public void Save(IRoomsClient rooms, bool share)
    {
        IsSaveDue = false;
        state.lastChangeActor = rooms.LocalPlayer.ActorNumber;
        if (rooms.IsMaster)
            preferenceManager.SaveValue(Key, state);
        if (share)
            Share();
    }

    public void SetSearch(string? npcType, Vector3 found) => (state.searchingNPCType, state.foundNPCPos) = (npcType, found);

    /// <summary>The record of a character, or an empty one if there is none.</summary>
    public NPCSaveableState Find(int guid) => state.NPCs.Find(record => record.guid == guid);

    /// <summary>Whether there is a record with this id, or one of this type of character.</summary>
    public bool Knows(int guid, string npcType) => state.NPCs.Exists(record => record.guid == guid || record.npcName == npcType);

    /// <summary>Whether a character of this type has been invited. The map calls it in every frame, so it allocates nothing.</summary>
    public bool IsInvited(string npcType)
    {
        foreach (var record in state.NPCs)
            if (record.npcName == npcType && record.stateIndex > 0)
                return true;
        return false;
    }

    public void Put(NPCSaveableState record)
    {
        Remove(record.guid);
        state.NPCs.Add(record);
    }

    public void Remove(int guid) => state.NPCs.RemoveAll(record => record.guid == guid);

    public void Change(int guid, Func<NPCSaveableState, NPCSaveableState> change)
    {
        var index = state.NPCs.FindIndex(record => record.guid == guid);
        if (index < 0)
            return;
        state.NPCs[index] = change(state.NPCs[index]);
        IsSaveDue = true;
    }
}
