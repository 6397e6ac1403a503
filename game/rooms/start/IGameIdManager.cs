using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.GameStart;

/// <summary>Keeps the names of rooms: of the one that this player hosts, and of those that he has joined.</summary>
public interface IGameIdManager : IBean
{
    /// <summary>
    /// The name of the room that this player hosts. Created when first needed, and kept until <see cref="ChangeCurrentGameId"/>.
    /// </summary>
    string GetLastMasterGameId();

    /// <summary>The name of the room that was last joined as a guest; empty if there is none.</summary>
    string GetLastClientGameId();

    /// <summary>The name of the room that this player is in; empty outside a room.</summary>
    string GetCurrentGameId();

    /// <summary>Gives the room that this player hosts a new name, and returns it.</summary>
    string ChangeCurrentGameId();

    /// <summary>The names of the rooms that were joined as a guest, oldest first. This is the list itself and not a copy.</summary>
    IList<string> GetLastGameIdList();

    void AddLastGameId(string id);

    void RemoveLastGameId(string id);
}
