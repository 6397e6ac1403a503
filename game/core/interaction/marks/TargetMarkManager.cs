using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.TargetMark;

[Singleton]
public sealed class TargetMarkManager : Component, ITargetMarkManager, IPostResolved
{
    private const float MarkTimeOut = 0.5f;
    private const float MarkInterpolationValue = 0.5f;

    [Inject] private readonly ICommonGameUIController uiController = null!;
    [Inject] private readonly ICameraManager cameraManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;

    private readonly Dictionary<int, TargetMarkContainer> markContainersByTargetID = [];
    private readonly List<TargetMarkContainer> markContainers = [];
    private readonly RuntimeGeneratorID idGenerator = new();
    private SceneObject? defaultTarget;
    private Vector3 shift;
    private int mapMarkId = -1;
    private double lastTargetUpdateTime;

    /// <summary>The types of marks that the game screen can show.</summary>
    public IReadOnlyList<TargetMarkInfo> TargetMarkInfos { get; set; } = [];

    public void PostResolved() => mapMarkId = idGenerator.GetUniqueID();

    public void SetDefaultTarget(SceneObject target, Vector3 shift) => (defaultTarget, this.shift) = (target, shift);

    public void SetDefaultTarget(SceneObject target) => SetDefaultTarget(target, Vector3.UnitY);

    public void UpdateSetDefaultTargetPoint(Vector3 point)
    {
        var distance = (int)MathF.Round(DistanceToPlayer(point), MidpointRounding.ToEven);
        uiController.SetMarkPosition(ScreenEdge.Place(cameraManager, point), distance);
        lastTargetUpdateTime = Engine.Clock.RealTime;
    }

    public void ClearDefaultTarget()
    {
        defaultTarget = null;
        uiController.ClearMark();
    }

    public void SetTarget(string targetType, int targetID, Vector3 position) => SetTarget(targetType, targetID, position, Vector3.Zero);

    public void SetTarget(string targetType, int targetID, Vector3 position, Vector3 offset)
    {
        if (!markContainersByTargetID.TryGetValue(targetID, out var container) || container.MarkName != targetType)
        {
            Remove(targetID);
            container = Make(targetType, targetID, position, offset);
        }
        container.WorldPosition = position;
        container.LastUpdateTime = Engine.Clock.Time;
    }

    public void UpdateHealthBar(int targetID, float value)
    {
        if (markContainersByTargetID.TryGetValue(targetID, out var container)
            && container.TargetMarkInfo?.TargetMarkObjectTemplate is TargetMarkHealthBarObject)
            container.HealthPercent = value;
    }

    public TargetMarkInfo? GetTargetMarkInfo(string targetName)
    {
        foreach (var info in TargetMarkInfos)
            if (info.TargetMarkName == targetName)
                return info;
        return null;
    }

    /// <summary>Runs after the camera has moved. Otherwise, the marks would lag behind their places whenever the player turns.</summary>
    protected override void OnLateUpdate()
    {
        if (defaultTarget.IsAlive())
            UpdateSetDefaultTargetPoint(defaultTarget.Transform.Position + shift);
        for (var i = markContainers.Count - 1; i >= 0; i--)
            if (Engine.Clock.Time - markContainers[i].LastUpdateTime >= MarkTimeOut)
                Remove(markContainers[i].TargetID);
            else
                Follow(markContainers[i]);
        if (Engine.Clock.RealTime - lastTargetUpdateTime > MarkTimeOut)
            uiController.ClearMark();
    }

    private void Follow(TargetMarkContainer container)
    {
        container.WorldPosition = Vector3.Lerp(container.PreviousWorldPosition, container.WorldPosition, MarkInterpolationValue);
        container.PreviousWorldPosition = container.WorldPosition;
        Place(container);
    }

    private void Place(TargetMarkContainer container)
    {
        var marked = container.WorldPosition + container.Offset;
        container.ScreenPosition = ScreenEdge.Place(cameraManager, marked);
        container.DistanceToPlayer = (int)DistanceToPlayer(marked);
    }

    private TargetMarkContainer Make(string targetType, int targetID, Vector3 position, Vector3 offset)
    {
        // The mark appears at its target. Only later movements are smoothed.
        var container = new TargetMarkContainer(targetID, targetType, idGenerator.GetUniqueID(), offset, GetTargetMarkInfo(targetType))
        {
            WorldPosition = position, PreviousWorldPosition = position,
        };
        Place(container);
        markContainersByTargetID.Add(targetID, container);
        markContainers.Add(container);
        uiController.AddTargetMark(container);
        return container;
    }

    private void Remove(int targetID)
    {
        if (!markContainersByTargetID.Remove(targetID, out var container))
            return;
        markContainers.Remove(container);
        uiController.RemoveTargetMark(container);
    }

    private float DistanceToPlayer(Vector3 point) => Vector3.Distance(point, playerManager.GetLocalPlayerPosition());
}
