namespace Drelan.Kesh.Common.PanelManager.UI;

/// <summary>The attack button's picture, with the time until the next attack.</summary>
public sealed class ShotButton : Component
{
    /// <summary>How much of the icon is seen while it cools down.</summary>
    public float FadeCooldownAlpha { get; set; } = 0.5f;

    public SceneObject Button { get; set; } = null!;

    public Image ButtonIcon { get; set; } = null!;

    public Image CooldownIcon { get; set; } = null!;

    public Color IconDefaultColor { get; set; } = Color.White;

    public void Toggle(bool state) => Button.SetActive(state);

    /// <param name="value">The share of the cooldown that is over; 1 is ready.</param>
    public void CooldownToggle(float value)
    {
        var isReady = MathF.Abs(value - 1) < 1e-6f * Math.Max(MathF.Abs(value), 1);
        ButtonIcon.Color = isReady ? IconDefaultColor : IconDefaultColor.WithAlpha(FadeCooldownAlpha);
        CooldownIcon.FillAmount = Math.Clamp(value, 0, 1) % 1;
    }

    public void SetSprite(Sprite? sprite) => ButtonIcon.Sprite = sprite;
}
