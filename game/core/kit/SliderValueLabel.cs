using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Localization;

namespace Drelan.Kesh.Common.Kit;

/// <summary>Shows the value of the slider on this object as a whole number.</summary>
public sealed class SliderValueLabel : Component, IBean
{
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private (float Value, LanguageType Language)? shown;

    public Label Label { get; set; } = null!;

    /// <summary>Factor by which the value is multiplied for the display.</summary>
    public float Factor { get; set; } = 1;

    /// <summary>The unit, as in <see cref="NumberTexts.Number"/>.</summary>
    public string Unit { get; set; } = "";

    protected override void OnUpdate()
    {
        var (value, language) = (SceneObject.Get<Slider>()!.Value, localizationManager.GetCurrentLanguageType());
        if ((value, language) == shown)
            return;
        shown = (value, language);
        Label.Text = localizationManager.Number(MathF.Round(value * Factor), Unit);
    }
}
