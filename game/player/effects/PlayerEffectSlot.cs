using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Clock;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.CommonGameUI;

namespace Drelan.Kesh.Mission.Effects;

/// <summary>An active effect on the game's screen. The slot destroys itself when the effect ends.</summary>
public sealed class PlayerEffectSlot : Component, ISubBean
{
    [Inject] private readonly ITimeManager timeManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly IEffectTipUIController effectTip = null!;

    private IEffectsManager? effects;
    private string effect = "";
    private bool isEndless;
    private int shownSeconds = -1;

    public Image Icon { get; set; } = null!;

    public Label LengthLabel { get; set; } = null!;

    public Label Name { get; set; } = null!;

    /// <param name="forcedIcon">Icon of the item that caused the effect. Null shows the effect's own icon.</param>
    /// <returns>False if there is no such effect. The slot is destroyed then.</returns>
    public bool SetEffect(string effect, IEffectsManager effects, string? forcedIcon)
    {
        (this.effect, this.effects) = (effect, effects);
        if (effects.GetEffectByName(effect) is not { } info)
        {
            SceneObject.Destroy();
            return false;
        }
        Icon.Sprite = Icons.Get(forcedIcon ?? info.GetIcon());
        ShowName();
        isEndless = info.IsEndless();
        if (isEndless)
            LengthLabel.Text = "";
        else
            RefreshTimeLabel((int)MathF.Ceiling(info.GetLength()));
        return true;
    }

    /// <summary>Shows the translated name of the effect. Called again when the language changes.</summary>
    public void ShowName() => Name.Text = localizationManager.Translate(effects?.GetEffectByName(effect)?.GetTranslateKey() ?? "");

    public void RefreshTimeLabel(int seconds)
    {
        if (shownSeconds == seconds)
            return;
        shownSeconds = seconds;
        LengthLabel.Text = localizationManager.TranslateTime(timeManager.GetTimeString(seconds));
    }

    public void ShowTip() => effectTip.ShowEffectTip(effect, new(Transform.Position.X, Transform.Position.Y));

    protected override void OnUpdate()
    {
        if (isEndless || effects is null)
            return;
        var left = effects.GetCurrentEffectLength(effect);
        if (left > 0)
            RefreshTimeLabel((int)MathF.Ceiling(left));
        else
            SceneObject.Destroy();
    }
}
