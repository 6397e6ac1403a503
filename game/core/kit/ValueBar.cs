namespace Drelan.Kesh.Common.Kit;

/// <summary>A bar that is as full as a share: health, stamina, progress.</summary>
public sealed class ValueBar : Component
{
    public Image Fill { get; set; } = null!;

    public Label? Text { get; set; }

    /// <summary>0 to 1.</summary>
    public float Value
    {
        get => Fill.FillAmount;
        set => Fill.FillAmount = value;
    }
}
