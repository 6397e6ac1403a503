using System.Globalization;
using System.Numerics;

namespace Drelan.Kesh.Mission.TargetMark;

/// <summary>The element that shows a mark on the game screen.</summary>
public class TargetMarkObject : Component
{
    private int shownDistance = -1;

    public Label? DistanceText { get; set; }

    /// <param name="point">The marked point on the screen, in pixels.</param>
    public virtual void Place(Vector2 point) => Transform.Position = new(point, 0);

    /// <param name="dist">Distance to the marked point, in metres.</param>
    public virtual void SetDistanceText(int dist)
    {
        if (DistanceText is null || shownDistance == dist)
            return;
        shownDistance = dist;
        DistanceText.Text = dist.ToString(CultureInfo.InvariantCulture);
    }
}

/// <summary>A mark above the marked point that never leaves the screen.</summary>
public sealed class TargetMarkEnemyObject : TargetMarkObject
{
    /// <summary>Height above the marked point, in canvas units.</summary>
    public float Height { get; set; }

    public override void Place(Vector2 point)
    {
        base.Place(point);
        var half = new Vector3(this.Rect().ScreenRect.Size / 2, 0);
        var size = new Vector3(Engine.Module<Screen>().Size, 0);
        Transform.Position = Vector3.Clamp(Transform.ToWorld(new(0, Height, 0)), half, size - half);
    }
}

/// <summary>A mark that is visible only within <see cref="MaximumDistance"/>.</summary>
public class TargetMarkAdvancedObject : TargetMarkObject
{
    private bool isMarkActive = true;

    public int MaximumDistance { get; set; } = 35;

    public Image MarkImage { get; set; } = null!;

    public override void SetDistanceText(int dist)
    {
        if (DistanceText is null)
            return;
        if (dist < MaximumDistance != isMarkActive)
            ActivateDeactivateMark(dist < MaximumDistance);
        base.SetDistanceText(dist);
    }

    public void SetImageColor(Color newColor) => MarkImage.Color = newColor;

    public void ActivateDeactivateMark(bool turnMarkOn)
    {
        isMarkActive = turnMarkOn;
        MarkImage.Enabled = turnMarkOn;
        if (DistanceText is not null)
            DistanceText.Enabled = turnMarkOn;
    }
}

public sealed class TargetMarkHealthBarObject : TargetMarkAdvancedObject
{
    public Image HealthBar { get; set; } = null!;

    public void SetHealthValue(float currentValue) => HealthBar.FillAmount = currentValue;
}
