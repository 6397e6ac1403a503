namespace Drelan.Kesh.Common.SlowUpdate;

/// <summary>
/// Calls back once per period, for as long as its owner drives it. The first drive always calls; missed periods are made
/// up one drive at a time, so the calls never drift.
/// </summary>
/// <param name="updateTime">The period in seconds.</param>
public sealed class SlowUpdateProc(SlowUpdateProc.SlowUpdateDelegate slowUpdate, float updateTime)
{
    private float updateCurrentTime;

    public delegate void SlowUpdateDelegate();

    /// <summary>The period in seconds. A new one counts from the next call on.</summary>
    public float UpdateTime { get; set; } = updateTime;

    /// <summary>Seconds since the last call was due.</summary>
    public float DeltaTime => UpdateTime - updateCurrentTime;

    /// <param name="deltaTime">Seconds that have passed; negative means the game time of this frame or physics step.</param>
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
    /// <param name="resetTimer">The next call comes a full period later.</param>
    public void CallTick(bool resetTimer = true)
    {
        slowUpdate();
        if (resetTimer)
            Reset();
    }

    /// <summary>Puts the next call off by a full period.</summary>
    public void Reset() => updateCurrentTime = UpdateTime;
}
