using Drelan.Kesh.Common.SlowUpdate;

namespace Drelan.Kesh.Global.WaitingPanel;

/// <summary>Plays a sequence of images, and hides the waiting panel after some seconds of real time.</summary>
public sealed class GifAnimator : Component
{
    private const float Timer = 2;
    private const float UpdateTime = 0.1f;

    private readonly SlowUpdateProc gifSlowUpdate;
    private float currentTime;
    private int count = -1;

    public GifAnimator() => gifSlowUpdate = new(ShowNext, UpdateTime);

    public Image TargetImage { get; set; } = null!;

    /// <summary>The images, which are played from the last to the first.</summary>
    public IReadOnlyList<Sprite> Sprites { get; set; } = [];

    /// <summary>The panel that is hidden when the time is over.</summary>
    public SceneObject WaitingPanel { get; set; } = null!;

    /// <summary>Sets the remaining seconds until the panel is hidden. A negative value changes nothing.</summary>
    public void SetTimer(float timer)
    {
        if (timer >= 0)
            currentTime = timer;
    }

    protected override void OnEnabled() => currentTime = Timer;

    protected override void OnUpdate()
    {
        var delta = Engine.Clock.UnscaledDelta;
        currentTime -= delta;
        if (currentTime <= 0)
            WaitingPanel.SetActive(false);
        gifSlowUpdate.ProceedOnFixedUpdate(delta);
    }

    private void ShowNext()
    {
        if (count < 0)
            count = Sprites.Count - 1;
        TargetImage.Sprite = Sprites[count--];
    }
}
