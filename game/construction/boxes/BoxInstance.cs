using System.Numerics;

namespace Drelan.Kesh.Mission.Box;

/// <summary>A chest or a tomb.</summary>
public sealed class BoxInstance
{
    public string id = Guid.NewGuid().ToString();
    public Vector3 position;

    /// <summary>In a tomb: for each weapon tab, the id of the item that was its weapon.</summary>
    public List<string?>? savedWeapons;
}
