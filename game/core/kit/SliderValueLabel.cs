namespace Drelan.Kesh.Common.Kit;

/// <summary>Shows the value of the slider on this object as text.</summary>
public sealed class SliderValueLabel : Component
{
    private float shown = float.NaN;

    public Label Label { get; set; } = null!;

    public Func<float, FormattableString> Tell { get; set; } = static value => $"{value}";

    protected override void OnUpdate()
    {
        if (SceneObject.Get<Slider>() is not { } slider || slider.Value == shown)
            return;
        shown = slider.Value;
        Label.Text = FormattableString.Invariant(Tell(shown));
    }
}
