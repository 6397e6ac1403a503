using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Localization;

namespace Drelan.Kesh.Menu.OptionsUI;

/// <summary>
/// Asks whether the player wants to keep a new preset, and otherwise restores the old one by itself. If the machine is too slow for the new
/// one, he may not be able to answer.
/// </summary>
public sealed class KeepSettingsPrompt : Component, ISubBean
{
    /// <summary>Seconds of real time until the old preset is restored.</summary>
    private const double AnswerSeconds = 12;

    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private Action? takeBack;
    private double end;
    private int shown;

    public Label Question { get; set; } = null!;

    /// <param name="takeBack">Restores the old preset. Ignored while a question is open, as the preset from before that question
    /// counts.</param>
    public void Begin(Action takeBack)
    {
        this.takeBack ??= takeBack;
        (end, shown) = (Engine.Clock.RealTime + AnswerSeconds, 0);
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

    /// <summary>Restores the old preset if the game is closed. A player who can't even answer will find it at the next start.</summary>
    protected override void OnEnabled() => Engine.Quitting += TakeBack;

    protected override void OnDisabled() => Engine.Quitting -= TakeBack;

    protected override void OnUpdate()
    {
        var left = (int)Math.Ceiling(end - Engine.Clock.RealTime);
        if (left <= 0)
            TakeBack();
        else if (left != shown)
            Question.Text = localizationManager.Fill("KEEP PICTURE", shown = left);
    }
}
