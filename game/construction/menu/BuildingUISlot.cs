using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.Quest.Track;

namespace Drelan.Kesh.Mission.Building;

/// <summary>The plan of one building in the build menu.</summary>
public sealed class BuildingUISlot : Component
{
    private const float Pale = 0.35f;

    public Tile Tile { get; set; } = null!;

    public Image Picture { get; set; } = null!;

    /// <summary>Marks a plan that the player has not seen yet.</summary>
    public Label Badge { get; set; } = null!;

    public SlotWidget Widget { get; set; } = null!;

    /// <summary>Lets quests point at the plan, by the tag of the building.</summary>
    public TrackedElement Tracked { get; set; } = null!;

    public IBuildingInfo? BuildingInfo { get; private set; }

    public IBuildingInfo? GetBuildingInfo() => BuildingInfo;

    public bool IsSelected() => Tile.IsChosen;

    public void SetSelected(bool value) => Tile.IsChosen = Widget.IsChosen = value;

    /// <param name="isReady">Whether the player has learned the plan and can pay for it.</param>
    public void SetData(IBuildingInfo info, string title, bool isReady, Action<BuildingUISlot> chosen)
    {
        BuildingInfo = info;
        Tile.Name.Text = title;
        Picture.Sprite = Icons.Get(info.GetIcon());
        Picture.Color = Color.White.WithAlpha(isReady ? 1 : Pale);
        if (Tracked.Name != info.GetName())
            Tracked.SetName(info.GetName());
        Widget.Clicked = () => chosen(this);
    }
}
