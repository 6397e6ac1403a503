using System.Globalization;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Map;

/// <summary>A cell of the land that a player of the room has seen.</summary>
[NetworkType(241)]
public sealed class FogOfWarSync : IHaveId<string>, ISyncEntity
{
    public const char SplitChar = '|';

    /// <summary>Column and row of the cell, with a <see cref="SplitChar"/> in between.</summary>
    public string id = "";

    public FogOfWarSync()
    {
    }

    public FogOfWarSync(int i, int j) => id = IdOf(i, j);

    public static string IdOf(int i, int j) => string.Create(CultureInfo.InvariantCulture, $"{i}{SplitChar}{j}");

    /// <summary>Returns false if the id does not stand for a cell.</summary>
    public bool TryGetIntId(out int i, out int j)
    {
        (i, j) = (0, 0);
        return id.IndexOf(SplitChar) is > 0 and var split
            && int.TryParse(id.AsSpan(0, split), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out i)
            && int.TryParse(id.AsSpan(split + 1), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out j);
    }

    public string GetId() => id;

    public void SetId(string id) => this.id = id;

    public bool IsVoid() => false;

    public bool IsPrefSave() => true;
}
