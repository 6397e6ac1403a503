namespace Drelan.Kesh.Global.UIBehaviors;

/// <summary>
/// Shows a band of light over an image. Animate <see cref="ShinePositon"/> to make the band run across. The game itself does not use this
/// effect; the tour does.
/// </summary>
public sealed class UIColorShine : UISpriteColorBase
{
    public string LocationPropertyName { get; set; } = "_ShineLocation";

    public string ShineWidthPropertyName { get; set; } = "_ShineWidth";

    public string EmissionPropertyName { get; set; } = "_EmissionGain";

    /// <summary>Position of the band, from 0 at the left edge to 1 at the right.</summary>
    public float ShinePositon { get; set; }

    public float ShineWidth { get; set; } = 0.01f;

    public float ShineEmission { get; set; } = 0.3f;

    protected override void UpdateShader()
    {
        var material = uispriteRenderer!.Material!;
        material.Set(LocationPropertyName, ShinePositon);
        material.Set(ShineWidthPropertyName, ShineWidth);
        material.Set(EmissionPropertyName, ShineEmission);
    }
}
