using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.GameStart;

/// <summary>The names of rooms: the one this player hosts, and those joined before.</summary>
public interface IGameIdManager : IBean
{
    /// <summary>The room this player hosts; made when there is none yet, and kept until changed.</summary>
    string GetLastMasterGameId();

    /// <summary>The room last joined as a guest; empty if none.</summary>
    string GetLastClientGameId();

    /// <summary>The room this player is in; empty outside.</summary>
    string GetCurrentGameId();

    /// <summary>Gives this player's own room a new name.</summary>
    string ChangeCurrentGameId();

    /// <summary>The live list of rooms joined as a guest, oldest first.</summary>
    IList<string> GetLastGameIdList();

    void AddLastGameId(string id);

    void RemoveLastGameId(string id);
}
