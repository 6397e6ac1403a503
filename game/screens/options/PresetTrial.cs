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

    public void Begin(Action takeBack)
    {
        (this.takeBack, end, shown) = (takeBack, Engine.Clock.RealTime + Patience, 0);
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

    protected override void OnUpdate()
    {
        var left = (int)Math.Ceiling(end - Engine.Clock.RealTime);
        if (left <= 0)
            TakeBack();
        else if (left != shown)
            Question.Text = string.Format(CultureInfo.InvariantCulture, localizationManager.Translate("KEEP PICTURE"), shown = left);
    }
}
