using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.CommonGameUI;

namespace Drelan.Kesh.Mission.Building;

[Singleton]
[PostResolveDependency(typeof(ILoadSceneManager), typeof(IBuildingManager))]
public sealed class BuildApplyUIController : BaseUIController, IBuildApplyUIController
{
    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly IBuildApplyView view = null!;
    [Inject] private readonly ICommonGameUIController commonGameUIController = null!;

    private readonly List<(Action<OnBuildApplyScreenEventParameters> Listener, EventContextType Context)> pendingListeners = [];
    private EventController<OnBuildApplyScreenEvent, OnBuildApplyScreenEventParameters>? eventController;
    private Transform? currentPreviewBuilding;
    private IReadOnlyList<AnchorType> anchorTypes = [];
    private bool isDestroyMode;

    public void PostResolved()
    {
        eventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        foreach (var (listener, context) in pendingListeners)
            eventController.AddListener<OnBuildApplyScreenEvent>(listener, context);
        pendingListeners.Clear();
    }

    public void AddListener<TA>(Action<OnBuildApplyScreenEventParameters> action, EventContextType eventContextType)
        where TA : OnBuildApplyScreenEvent
    {
        if (eventController is null)
            pendingListeners.Add((action, eventContextType));
        else
            eventController.AddListener<TA>(action, eventContextType);
    }

    public void RemoveListener<TR>(Action<OnBuildApplyScreenEventParameters> action, EventContextType eventContextType)
        where TR : OnBuildApplyScreenEvent => eventController?.RemoveListener<TR>(action, eventContextType);

    public void OpenCloseBuildApplyToolbar(string? selectedBuilding, bool moveBoundaryPost)
    {
        if (IsViewActive())
        {
            view.Close();
            commonGameUIController.Open();
            return;
        }
        isDestroyMode = string.IsNullOrEmpty(selectedBuilding);
        anchorTypes = [];
        view.Open();
        view.SetActiveBuildElements(!isDestroyMode);
        if (isDestroyMode)
            return;
        var info = databaseManager.GetInfo<IBuildingInfo>(selectedBuilding!);
        var piece = info is null ? null : Engine.Templates[info.GetPreviewObject()].Model.Get<AnchoredBuilding>();
        anchorTypes = piece?.Plan.SnapsTo ?? [AnchorType.All];
        view.ShowTemporaryBuilding(selectedBuilding!, moveBoundaryPost);
        if (!moveBoundaryPost)
            foreach (var post in buildingManager.GetBoundaryPosts())
                post.ShowTriggerArea();
        Raise(BuildApplyScreenAction.Opened, piece, info?.IsFieldBuilding() == true);
    }

    public void OnBuildApplyScreenClosed()
    {
        eventController?.RaiseEvent<OnBuildApplyScreenEvent>(new(BuildApplyScreenAction.Closed));
        foreach (var post in buildingManager.GetBoundaryPosts())
            post.HideTriggerArea();
    }

    public void SetCurrentPreviewBuilding(Transform? building) => currentPreviewBuilding = building;

    public Transform? GetCurrentPreviewBuilding() => currentPreviewBuilding;

    public bool IsViewActive() => view.IsActive();

    public IReadOnlyList<AnchorType> GetUsedAnchorTypes() => anchorTypes;

    public bool IsDestroyMode() => isDestroyMode;

    public void SendBuildApplyEvent(AnchoredBuilding? building, bool fieldBuilding) =>
        Raise(BuildApplyScreenAction.Apply, building, fieldBuilding);

    private void Raise(BuildApplyScreenAction action, AnchoredBuilding? piece, bool isField) =>
        eventController!.RaiseEvent<OnBuildApplyScreenEvent>(
            new(action, anchorTypes, piece?.PartType ?? PartType.None, isField,
                piece is null || piece.PartType is PartType.FloorFurniture or PartType.Pillar, piece));
}
