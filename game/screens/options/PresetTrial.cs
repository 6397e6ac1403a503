using System.Globalization;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Localization;

namespace Drelan.Kesh.Menu.OptionsUI;

/// <summary>
/// Asks whether a new picture may stay, and takes it back by itself: a machine that it is too much for may not follow the
/// mouse any more.
/// </summary>
public sealed class PresetTrial : Component, ISubBean
{
    /// <summary>Seconds of real time.</summary>
    private const double Patience = 12;

    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private Action? takeBack;
    private double end;
    private int shown;

    public Label Question { get; set; } = null!;

    /// <param name="takeBack">Forgotten while a question is open: the last picture that was kept comes back.</param>
    public void Begin(Action takeBack)
    {
        this.takeBack ??= takeBack;
        (end, shown) = (Engine.Clock.RealTime + Patience, 0);
        SceneObject.SetActive(true);
    }

    public void Keep()
    {
        takeBack = null;
        SceneObject.SetActive(false);
    }

    public void TakeBack()
    {
        var undo = takeBack;
        Keep();
        undo?.Invoke();
    }

    /// <summary>Who can't even answer ends the game, and shall find the old picture when he comes back.</summary>
    protected override void OnEnabled() => Engine.Quitting += TakeBack;

    protected override void OnDisabled() => Engine.Quitting -= TakeBack;

    protected override void OnUpdate()
    {
        var left = (int)Math.Ceiling(end - Engine.Clock.RealTime);
        if (left <= 0)
            TakeBack();
        else if (left != shown)
            Question.Text = string.Format(CultureInfo.InvariantCulture, localizationManager.Translate("KEEP PICTURE"), shown = left);
    }
}
