namespace Drelan.Kesh.Common.Kit;

/// <summary>A bar that shows a value such as health, stamina or progress.</summary>
public sealed class ValueBar : Component
{
    public Image Fill { get; set; } = null!;

    public Label? Text { get; set; }

    /// <summary>How full the bar is, from 0 to 1.</summary>
    public float Value
    {
        get => Fill.FillAmount;
        set => Fill.FillAmount = value;
    }
}
