using System.Collections;
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Localization;

namespace Drelan.Kesh.Global.CutScene;

/// <summary>
/// Plays the shots of a cut scene one after the other, with a short fade to black between them, and then leaves the scene.
/// </summary>
public sealed class CutSceneDirector : Component
{
    private const float FadeTime = 0.9f;

    /// <summary>Seconds until the player can skip the cut scene.</summary>
    private const float SkipDelay = 1;

    private ILocalizationManager texts = null!;

    public IReadOnlyList<CutSceneShot> Shots { get; set; } = [];

    public Camera Camera { get; set; } = null!;

    /// <summary>Covers the picture between two shots.</summary>
    public Image Dark { get; set; } = null!;

    public Label Text { get; set; } = null!;

    public SkipCinematicController Way { get; set; } = null!;

    public CutSceneGameStartIntermission Music { get; set; } = null!;

    public CutSceneGameStartIntermissionEnd Silence { get; set; } = null!;

    protected override void OnStart()
    {
        texts = GlobalContext.Instance.GetBean<ILocalizationManager>();
        StartRoutine(Play());
        After(SkipDelay, () => Way.ShowButtons(true));
    }

    protected override void OnDestroyed()
    {
        if (Silence.IsAlive())
            Silence.EndIntermissionSounds();
    }

    private IEnumerator Play()
    {
        // Wait a frame, until all other components have started.
        yield return null;
        Music.StartIntermissionSounds();
        foreach (var shot in Shots)
        {
            Text.Text = texts.Translate(shot.Text);
            if (shot.Light is { } light)
                Renderer.Of(Engine).Light = light;
            for (var time = 0f; time < shot.Seconds; time += Engine.Clock.UnscaledDelta)
            {
                Show(shot, time);
                yield return null;
            }
        }
        Dark.Color = Color.Black;
        Way.SkipCinematic();
    }

    private void Show(CutSceneShot shot, float time)
    {
        var share = Smooth(time / shot.Seconds);
        var (eye, target) = (Vector3.Lerp(shot.From.Eye, shot.To.Eye, share), Vector3.Lerp(shot.From.Target, shot.To.Target, share));
        Camera.Transform.Position = eye;
        Camera.Transform.LookAt(target);
        var seen = Math.Clamp(Math.Min(time, shot.Seconds - time) / FadeTime, 0, 1);
        Dark.Color = Color.Black.WithAlpha(1 - seen);
        Text.Color = Text.Color.WithAlpha(Math.Clamp(Math.Min(time - 0.6f, shot.Seconds - time) / FadeTime, 0, 1));
    }

    private static float Smooth(float share) => share * share * (3 - 2 * share);
}
