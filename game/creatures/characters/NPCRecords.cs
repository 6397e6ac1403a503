using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>
/// What a world remembers of its characters, and of the search for one. The host keeps it for the next evening; all have a copy.
/// </summary>
internal sealed class NPCRecords : ISubBean
{
    public const string Key = "NPCsState";

    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly IRoomPropertiesManager roomPropertiesManager = null!;

    private NPCsState state = new();

    /// <summary>Several things may change in one frame; all of it is written at its end.</summary>
    public bool IsSaveDue { get; private set; }

    /// <summary>A copy: whoever reads them may well change them.</summary>
    public NPCSaveableState[] All => [.. state.NPCs];

    /// <summary>The host's, from the last evening.</summary>
    public NPCsState Load() => preferenceManager.LoadValue(Key, new NPCsState()) ?? new();

    /// <summary>The room's, for those who don't host.</summary>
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

    /// <summary>An empty one when there is none.</summary>
    public NPCSaveableState Find(int guid) => state.NPCs.Find(record => record.guid == guid);

    /// <summary>That place has given its character, or the world has one of his kind.</summary>
    public bool Knows(int guid, string npcType) => state.NPCs.Exists(record => record.guid == guid || record.npcName == npcType);

    /// <summary>The map asks in every frame.</summary>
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
