using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Map;

/// <summary>Which of the four colours a player of the room has. The host gives them anew in every game.</summary>
[NetworkType(229)]
public sealed class MapPlayerColor : IHaveId<string>, ISyncEntity
{
    /// <summary>The player's lasting id.</summary>
    public string id = "";

    /// <summary>One of <see cref="MapMark.PlayersTypes"/>.</summary>
    public MarkType markType;

    public string GetId() => id;

    public void SetId(string id) => this.id = id;

    public bool IsVoid() => false;

    public bool IsPrefSave() => false;
}
