using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Map;

/// <summary>The colour of a player in the room, which is one of four. The host assigns the colours again in every game.</summary>
[NetworkType(229)]
public sealed class MapPlayerColor : IHaveId<string>, ISyncEntity
{
    /// <summary>Id of the player, which is the same in every game.</summary>
    public string id = "";

    /// <summary>One of <see cref="MapMark.PlayersTypes"/>.</summary>
    public MarkType markType;

    public string GetId() => id;

    public void SetId(string id) => this.id = id;

    public bool IsVoid() => false;

    public bool IsPrefSave() => false;
}
