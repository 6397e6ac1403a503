using System.Globalization;
using Drelan.Kesh.Common.Kit;

namespace Drelan.Kesh.Mission.UiBoundaryPillar;

/// <summary>A resource of the village: how much its buildings contain, and how much they may.</summary>
/// <param name="IsNow">Whether the limit is that of the current level, so that colours show how full it is.</param>
public sealed record BoundaryPillarItem(string Name, Sprite Icon, int Used, int Most, bool IsNow);

/// <summary>A line on the screen of the boundary post.</summary>
public sealed class BoundaryItemView : Component
{
    public Image Icon { get; set; } = null!;

    public Label Name { get; set; } = null!;

    public Label Count { get; set; } = null!;

    public ValueBar Bar { get; set; } = null!;

    /// <summary>Shown if the village can't hold more of the resource.</summary>
    public SceneObject Attention { get; set; } = null!;

    public void Show(BoundaryPillarItem item)
    {
        (Icon.Sprite, Name.Text) = (item.Icon, item.Name);
        Count.Text = string.Create(CultureInfo.InvariantCulture, $"{item.Used}/{item.Most}");
        var isFull = item.IsNow && item.Most > 0 && item.Used >= item.Most;
        Attention.SetActive(isFull);
        Count.Color = isFull ? Theme.Red : Theme.Ink;
        Bar.Value = item.Most > 0 ? Math.Min(1, (float)item.Used / item.Most) : 0;
        Bar.Fill.Color = isFull ? Theme.Red : item.IsNow && item.Used > 0 ? Theme.Honey : Theme.Moss;
    }
}
