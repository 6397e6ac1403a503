using System.Numerics;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Craft;

/// <summary>A workbench or cooking place with its queue, as all players of the room see it.</summary>
[NetworkType(235)]
public sealed class WorkbenchInstance : IHaveId<string>, ISyncEntity
{
    public string guid = Guid.NewGuid().ToString();
    public string buildingName = "";
    public bool isCookingPlace;

    /// <summary>It belongs to the cook of the village.</summary>
    public bool isCookOven;

    /// <summary>Seconds left for the first batch that is not finished.</summary>
    public float craftTimeLeft;

    /// <summary>The oldest first.</summary>
    public List<WorkbenchCraftItem> craftQueue = [];

    public Vector3 position;
    public Quaternion rotation = Quaternion.Identity;

    /// <summary>The last change of the queue took a batch back.</summary>
    public bool craftCancelled;

    /// <summary>Who has its panel open.</summary>
    public List<Guid> interactingPlayers = [];

    /// <summary>What shows it here.</summary>
    [NonSerialized] public SceneObject? gameObject;

    public string GetId() => guid;

    public void SetId(string id) => guid = id;

    public bool IsVoid() => string.IsNullOrEmpty(buildingName);

    public bool IsPrefSave() => true;
}
