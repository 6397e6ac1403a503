using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Mission.Building;

namespace Drelan.Kesh.Mission.Box;

/// <summary>The objects that show the boxes in the world. Hidden boxes have an inactive one.</summary>
internal sealed class BoxObjects(IEnumerable<BoxTypeValue> values) : ISubBean
{
    [Inject] private readonly IPoolManager poolManager = null!;

    private readonly Dictionary<BoxType, Template> prefabs = values.ToDictionary(
        value => value.Type, value => GameEngine.Current.Templates[value.Prefab]);

    public void Make(BoxInstance box)
    {
        if (prefabs.TryGetValue(box.type, out var template))
            box.gameObject = poolManager.GetFromPool(template, box.position, RotationOf(box));
        Show(box);
    }

    /// <summary>Passes the object of the old record on to the new one.</summary>
    public void HandOn(BoxInstance old, BoxInstance box)
    {
        (box.gameObject, old.gameObject) = (old.gameObject ?? box.gameObject, null);
        box.gameObject?.Transform.SetPose(box.position, RotationOf(box));
        Show(box);
    }

    public void Remove(BoxInstance box)
    {
        ControllerOf(box)?.ClearOptions();
        poolManager.ReturnToPool(box.gameObject);
        box.gameObject = null;
    }

    /// <summary>Tombs stand upright, whatever the pose of the dead player was.</summary>
    private static Quaternion RotationOf(BoxInstance box) => box.type == BoxType.Tomb ? Quaternion.Identity : box.rotation;

    private static BoxController? ControllerOf(BoxInstance box) => box.gameObject?.GetBelow<BoxController>(inactiveToo: true);

    private static void Show(BoxInstance box)
    {
        ControllerOf(box)?.SetBoxInstance(box);
        if (box.gameObject?.GetBelow<AnchoredBuilding>(inactiveToo: true) is { } piece)
            (piece.BuildingName, piece.Guid) = (box.buildingName ?? "", box.id);
        if (!box.IsVisible())
            ControllerOf(box)?.ClearOptions();
        box.gameObject?.SetActive(box.IsVisible());
    }
}
