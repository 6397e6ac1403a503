namespace Drelan.Kesh.Global.UIBehaviors;

/// <summary>Lets a band of light lie over an image; whoever moves <see cref="ShinePositon"/> makes it run across.</summary>
public sealed class UIColorShine : UISpriteColorBase
{
    public string LocationPropertyName { get; set; } = "_ShineLocation";

    public string ShineWidthPropertyName { get; set; } = "_ShineWidth";

    public string EmissionPropertyName { get; set; } = "_EmissionGain";

    /// <summary>0 at the left edge to 1 at the right.</summary>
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
