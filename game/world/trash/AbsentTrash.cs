using System.Globalization;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Trash;

/// <summary>A record for all players that a thing was picked up from the ground, by whom and when.</summary>
[NetworkType(246)]
public sealed class AbsentTrash : IHaveId<string>, ISyncEntity
{
    /// <summary>Game time at which the thing was picked up, in seconds.</summary>
    public float pickupTime;

    /// <summary>The thing's id as a decimal number.</summary>
    public string id = "";

    public TrashType type;

    /// <summary>Id of the player who has the thing.</summary>
    public string playerId = "";

    /// <summary>Returns the number of a thing, or 0 if the text is no number. That is logged as an error.</summary>
    public static int ParseStringToID(string text)
    {
        if (!int.TryParse(text, CultureInfo.InvariantCulture, out var number))
            GameEngine.Current.Log.Error($"AbsentTrash - can not parse [{text}] to int.");
        return number;
    }

    public string GetId() => id;

    public void SetId(string id) => this.id = id;

    public bool IsVoid() => type == TrashType.None;

    public bool IsPrefSave() => true;
}
