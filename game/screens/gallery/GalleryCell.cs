using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Mannequin;

namespace Drelan.Kesh.Mission.Gallery;

/// <summary>A cell of a gallery, which shows one exhibit.</summary>
public sealed class GalleryCell : Component
{
    private Portrait? portrait;

    public Tile Tile { get; set; } = null!;

    public SlotWidget Widget { get; set; } = null!;

    public Image Icon { get; set; } = null!;

    public TexturePicture Picture { get; set; } = null!;

    public SceneObject Badge { get; set; } = null!;

    public Image BadgeIcon { get; set; } = null!;

    public Label BadgeText { get; set; } = null!;

    public Exhibit? Exhibit { get; private set; }

    /// <summary>Whether a figure stands for the cell's picture now.</summary>
    internal bool IsSitting => portrait?.Figure is not null;

    /// <summary>Whether the figure moves, as the cell is chosen or below the pointer.</summary>
    internal bool IsLively => Tile.IsChosen || Widget.State is WidgetState.Hover or WidgetState.Pressed;

    internal void SetChosen(bool value) => Tile.IsChosen = Widget.IsChosen = value;

    internal void Show(Exhibit exhibit, IMannequinManager mannequins, System.Numerics.Vector3 place)
    {
        Clear();
        Exhibit = exhibit;
        Tile.Name.Text = exhibit.Name;
        (Icon.Sprite, Icon.Color) = (exhibit.Icon is null ? null : Icons.Get(exhibit.Icon), exhibit.IconColor);
        Icon.Enabled = exhibit.Icon is not null;
        portrait = exhibit is { Icon: null, Model: not null } ? new(mannequins, place) : null;
        Badge.SetActive(exhibit.Badge is not null || exhibit.BadgeText.Length > 0);
        BadgeIcon.SceneObject.SetActive(exhibit.Badge is not null);
        BadgeIcon.Sprite = exhibit.Badge is null ? null : Icons.Get(exhibit.Badge);
        BadgeText.SceneObject.SetActive(exhibit.BadgeText.Length > 0);
        BadgeText.Text = exhibit.BadgeText;
    }

    /// <param name="isSeen">Whether the cell is within the visible part of the grid.</param>
    /// <param name="hasRoom">Whether another figure may be created.</param>
    internal void Advance(bool isSeen, bool hasRoom)
    {
        if (portrait is null)
            return;
        if (!isSeen)
            portrait.Leave();
        else if (IsSitting || hasRoom && (IsLively || !portrait.IsReady))
            portrait.Take(Exhibit!.Model!, Picture.RectTransform.ScreenRect.Size, IsLively);
        portrait.Advance();
        (Picture.Texture, Picture.Enabled) = (portrait.Texture, portrait.IsReady);
    }

    internal void Clear()
    {
        portrait?.Clear();
        (Picture.Texture, Picture.Enabled) = (null, false);
    }
}
