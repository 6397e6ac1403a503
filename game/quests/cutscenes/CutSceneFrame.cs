using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Localization;

namespace Drelan.Kesh.Mission.CutScenesManager;

/// <summary>The overlay of a cut scene, with two dark bars, a line of text, and the skip button.</summary>
public sealed class CutSceneFrame : Component, ISubBean
{
    /// <summary>
    /// Seconds for which keys don't skip the cut scene yet. A player who was running and jumping when it began still presses them.
    /// </summary>
    private const float SkipDelay = 1;

    private static readonly Key[] skipKeys = [Key.Space, Key.Enter, Key.Escape];

    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private CutSceneTimeline? timeline;
    private string line = "";
    private double skippableFrom;
    private bool isSkipped;

    public Image Dark { get; set; } = null!;

    public Label Text { get; set; } = null!;

    public Button Skip { get; set; } = null!;

    public void Open(CutSceneTimeline played)
    {
        (timeline, Skip.Clicked, isSkipped) = (played, played.Stop, false);
        skippableFrom = Engine.Clock.UnscaledTime + SkipDelay;
        SceneObject.SetActive(true);
        SceneObject.SetLast();
        Show(played);
    }

    public void Close() => SceneObject.SetActive(false);

    protected override void OnUpdate()
    {
        if (timeline is null)
            return;
        Show(timeline);
        var keys = Engine.Module<InputDevices>().Keys;
        isSkipped |= Engine.Clock.UnscaledTime >= skippableFrom && Array.Exists(skipKeys, keys.WentDown);
        // Wait for the release of the key, as the player would jump if he still held it when the game goes on.
        if (isSkipped && !Array.Exists(skipKeys, keys.IsDown))
            timeline.Stop();
    }

    private void Show(CutSceneTimeline played)
    {
        if (line != played.Line)
            (line, Text.Text) = (played.Line, localizationManager.Translate(played.Line));
        Dark.Color = Color.Black.WithAlpha(played.Dark);
    }
}
