using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Clock;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.CommonGameUI;

[Singleton]
public sealed class EffectTipView : TipView, IEffectTipView
{
    private const string Endless = "∞";

    [Inject] private readonly IEffectTipUIController controller = null!;
    [Inject] private readonly ITimeManager timeManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private float timerValue;
    private int shownSeconds;

    public Label TimeLabel { get; set; } = null!;

    public override IUIController GetCurrentController() => controller;

    public void SetData(string title, float currentTime, string desc, Vector2 position)
    {
        Show(title, desc, position);
        (timerValue, shownSeconds) = (currentTime, -1);
        if (currentTime > 0)
            ShowTime();
        else
            TimeLabel.Text = Endless;
    }

    protected override void OnUpdate()
    {
        if (!StaysOpen() || timerValue <= 0)
            return;
        timerValue -= Engine.Clock.UnscaledDelta;
        if (timerValue > 0)
            ShowTime();
        else
            Close();
    }

    private void ShowTime()
    {
        var seconds = (int)MathF.Ceiling(timerValue);
        if (seconds == shownSeconds)
            return;
        shownSeconds = seconds;
        TimeLabel.Text = localizationManager.TranslateTime(timeManager.GetTimeString(seconds));
    }
}
