using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Map;

/// <summary>Shows the small map: a round picture of the land, with the marks over it.</summary>
public sealed class MiniMapView : Component, IMiniMapView, IBean
{
    [Inject] private readonly IMapManager mapManager = null!;

    private Canvas? canvas;

    public TexturePicture Picture { get; set; } = null!;

    /// <summary>Contains the icons of the marks. As large as the picture.</summary>
    public RectTransform MarkArea { get; set; } = null!;

    /// <summary>Draws the picture.</summary>
    public ChartView Land { get; set; } = null!;

    public void SetMark(MapMark mark) => mark.mapMarkUI!.SetParent(MarkArea.SceneObject, isFull: false);

    public Vector2 GetMapOffset() => new Vector2(MarkArea.Position.X, MarkArea.Position.Y) - MarkArea.Size / 2;

    public Vector2 GetMapSize() => MarkArea.Size;

    public float CanvasScaleFactor() => (canvas ??= SceneObject.GetAbove<Canvas>())?.ScaleFactor ?? 0;

    protected override void OnLateUpdate()
    {
        var isShown = !mapManager.IsMapOpen();
        Land.Show(isShown ? Picture : null, CanvasScaleFactor());
        mapManager.Draw(Land);
        if (!isShown)
            return;
        var marks = mapManager.GetShownMarks();
        for (var i = 0; i < marks.Count; i++)
            marks[i].mapMarkUI!.UpdateTransform(MarkArea, isFull: false);
        MarkDeclutter.Show(marks, CanvasScaleFactor(), isFull: false);
    }

    protected override void OnDisabled() => Land.Show(null, 1);
}
