namespace Drelan.Kesh.Common.SlowUpdate;

/// <summary>
/// Calls back once per period, as long as its owner calls <see cref="ProceedOnFixedUpdate"/>. The first call always calls back.
/// Missed periods are made up one at a time, so that the average rate stays exact.
/// </summary>
/// <param name="updateTime">The period, in seconds.</param>
public sealed class SlowUpdateProc(SlowUpdateProc.SlowUpdateDelegate slowUpdate, float updateTime)
{
    private float updateCurrentTime;

    public delegate void SlowUpdateDelegate();

    /// <summary>The period, in seconds. A new value applies from the next call-back on.</summary>
    public float UpdateTime { get; set; } = updateTime;

    /// <summary>Seconds since the last call-back was due.</summary>
    public float DeltaTime => UpdateTime - updateCurrentTime;

    /// <param name="deltaTime">Elapsed seconds. Negative takes the game time of the current frame or physics step.</param>
    public void ProceedOnFixedUpdate(float deltaTime = -1)
    {
        if (deltaTime < 0)
            deltaTime = GameEngine.Current.Clock.Delta;
        if (updateCurrentTime <= 0)
        {
            slowUpdate();
            updateCurrentTime += UpdateTime;
        }
        updateCurrentTime -= deltaTime;
    }

    /// <summary>Calls back at once.</summary>
    /// <param name="resetTimer">Whether the next call-back follows after a full period.</param>
    public void CallTick(bool resetTimer = true)
    {
        slowUpdate();
        if (resetTimer)
            Reset();
    }

    /// <summary>Delays the next call-back by a full period.</summary>
    public void Reset() => updateCurrentTime = UpdateTime;
}
