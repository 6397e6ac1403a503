using System.Numerics;
using Drelan.Kesh.Global.CutScene;

namespace Drelan.Kesh.Mission.CutScenesManager;

/// <summary>Plays a series of camera shots, starting when its object becomes active.</summary>
public sealed class CutSceneTimeline : Component
{
    private const float FadeTime = 0.5f;

    private float time;

    /// <summary>The shots, with positions relative to <see cref="Component.Transform"/>.</summary>
    public IReadOnlyList<CutSceneShot> Shots { get; set; } = [];

    public Camera Camera { get; set; } = null!;

    /// <summary>Called when the cut scene has ended or was skipped.</summary>
    public Action? Stopped { get; set; }

    /// <summary>Text key of the current line.</summary>
    public string Line { get; private set; } = "";

    /// <summary>How dark the picture is between two shots, 0 to 1.</summary>
    public float Dark { get; private set; }

    public void Stop()
    {
        if (!SceneObject.ActiveSelf)
            return;
        SceneObject.SetActive(false);
        Stopped?.Invoke();
    }

    protected override void OnEnabled()
    {
        time = 0;
        Show();
    }

    protected override void OnUpdate()
    {
        time += Engine.Clock.UnscaledDelta;
        if (time >= Shots.Sum(shot => shot.Seconds))
            Stop();
        else
            Show();
    }

    private void Show()
    {
        var (left, number) = (time, 0);
        while (number < Shots.Count - 1 && left >= Shots[number].Seconds)
            left -= Shots[number++].Seconds;
        var shot = Shots[number];
        var share = left / shot.Seconds;
        share *= share * (3 - 2 * share);
        Line = shot.Text;
        Dark = 1 - Math.Clamp(Math.Min(left, shot.Seconds - left) / FadeTime, 0, 1);
        Camera.Transform.Position = Transform.ToWorld(Vector3.Lerp(shot.From.Eye, shot.To.Eye, share));
        Camera.Transform.LookAt(Transform.ToWorld(Vector3.Lerp(shot.From.Target, shot.To.Target, share)));
    }
}
