namespace Drelan.Kesh.Common.PanelManager.UI;

/// <summary>The image of the attack button, which shows the time until the next attack.</summary>
public sealed class ShotButton : Component
{
    /// <summary>Opacity of the icon during the cooldown, from 0 to 1.</summary>
    public float FadeCooldownAlpha { get; set; } = 0.5f;

    public SceneObject Button { get; set; } = null!;

    public Image ButtonIcon { get; set; } = null!;

    public Image CooldownIcon { get; set; } = null!;

    public Color IconDefaultColor { get; set; } = Color.White;

    public void Toggle(bool state) => Button.SetActive(state);

    /// <param name="value">The elapsed part of the cooldown, from 0 to 1. At 1 the attack is ready.</param>
    public void CooldownToggle(float value)
    {
        var isReady = MathF.Abs(value - 1) < 1e-6f * Math.Max(MathF.Abs(value), 1);
        ButtonIcon.Color = isReady ? IconDefaultColor : IconDefaultColor.WithAlpha(FadeCooldownAlpha);
        CooldownIcon.FillAmount = Math.Clamp(value, 0, 1) % 1;
    }

    public void SetSprite(Sprite? sprite) => ButtonIcon.Sprite = sprite;
}
