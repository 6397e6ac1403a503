using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.CommonGameUI;

namespace Drelan.Kesh.Mission.Map;

[Singleton]
[PostResolveDependency]
public sealed class MiniMapController : BaseUIController, IMiniMapController, IPostResolved
{
    /// <summary>Scale of the marks' icons, compared with the large map.</summary>
    private const float MarkScale = 2 / 3f;

    [Inject] private readonly ICommonGameUIController commonGameUIController = null!;

    /// <summary>Marks that were added before the view was there.</summary>
    private readonly List<MapMark> marksToPostResolve = [];

    private IMiniMapView? view;

    public void PostResolved()
    {
        view = commonGameUIController.GetMinimapView();
        foreach (var mark in marksToPostResolve)
            SetMark(mark);
        marksToPostResolve.Clear();
    }

    public void Open() { }

    public Vector2 GetMapOffset() => view?.GetMapOffset() ?? default;

    public Vector2 GetMapSize() => view?.GetMapSize() ?? default;

    public float CanvasScaleFactor() => view?.CanvasScaleFactor() ?? 0;

    public void SetMark(MapMark mark)
    {
        if (view is null)
        {
            marksToPostResolve.Add(mark);
            return;
        }
        if (!mark.mapMarkUI.IsAlive())
            return;
        view.SetMark(mark);
        mark.mapMarkUI.Transform.LocalScale = new(MarkScale);
        mark.mapMarkUI.Select(false);
    }

    public void UpdateMark(MapMark oldMark, MapMark newMark) { }

    public void RemoveMark(MapMark mark)
    {
        marksToPostResolve.Remove(mark);
        mark.DestroyUI();
    }
}
