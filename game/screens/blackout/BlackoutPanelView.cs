using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.CommonGameUI.UIBlackout;

[Singleton]
public sealed class BlackoutPanelView : BaseView, IBlackoutPanelView
{
    private const float StartScale = 2;

    /// <summary>Frames a second for which the speed of a fade is defined.</summary>
    private const float FrameRate = 60;

    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private float blackoutTime;
    private float blackoutSpeed;
    private double startBlackoutTime;
    private bool needBlackout;

    public Label MainText { get; set; } = null!;

    public Image BlinkPanelImg { get; set; } = null!;

    public override IUIController? GetCurrentController() => null;

    public override ViewType GetViewType() => ViewType.PopUp;

    public void MakeScreenDark(float duration, string message, float speed)
    {
        Open();
        Show(0);
        (startBlackoutTime, blackoutSpeed, blackoutTime) = (Engine.Clock.Time, speed, duration);
        ChangeMessage(message);
        needBlackout = true;
    }

    public void ChangeMessage(string message) => MainText.Text = localizationManager.Translate(message);

    protected override void OnUpdate()
    {
        if (!needBlackout)
            return;
        var time = (float)(Engine.Clock.Time - startBlackoutTime);
        if (time < blackoutTime)
        {
            Show(1 - MathF.Pow(1 - Math.Clamp(blackoutSpeed, 0, 1), time * FrameRate));
            return;
        }
        Show(0);
        needBlackout = false;
        Close();
    }

    /// <param name="dark">How far the fade has got, 0 to 1.</param>
    private void Show(float dark)
    {
        BlinkPanelImg.Color = Color.Black.WithAlpha(dark);
        MainText.Color = Color.White.WithAlpha(dark);
        MainText.Transform.LocalScale = new Vector3(Maths.Lerp(StartScale, 1, dark));
    }
}
