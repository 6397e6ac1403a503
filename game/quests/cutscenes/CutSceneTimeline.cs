using System.Numerics;
using Drelan.Kesh.Global.CutScene;

namespace Drelan.Kesh.Mission.CutScenesManager;

/// <summary>Plays a row of views through a camera of its own, from the moment in which its object is active.</summary>
public sealed class CutSceneTimeline : Component
{
    private const float FadeTime = 0.5f;

    private float time;

    /// <summary>Their places are as seen from <see cref="Component.Transform"/>.</summary>
    public IReadOnlyList<CutSceneShot> Shots { get; set; } = [];

    public Camera Camera { get; set; } = null!;

    /// <summary>Told when it has ended, by itself or because somebody has seen enough.</summary>
    public Action? Stopped { get; set; }

    /// <summary>Text key of the line that is told now.</summary>
    public string Line { get; private set; } = "";

    /// <summary>How dark the picture is, between two views.</summary>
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
