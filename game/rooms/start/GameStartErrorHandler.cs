using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Global.GameStart;

/// <summary>
/// Keeps an error until it can be shown. If several follow each other quickly, the first one is kept, as it caused the others.
/// </summary>
internal sealed class GameStartErrorHandler(EventController<GameStartEvent, GameStartEventParameters> eventController, GameClock clock)
{
    private const float MinDelayBetweenErrorMessages = 0.2f;

    private GameStartEventParameters eventParameters;
    private double lastErrorTime;

    public bool IsErrorSaved { get; private set; }

    public void SaveEvent(GameStartEventParameters parameters)
    {
        if (clock.Time <= lastErrorTime + MinDelayBetweenErrorMessages)
            return;
        eventParameters = parameters;
        IsErrorSaved = true;
        lastErrorTime = clock.Time;
    }

    public void RaiseSavedEvent()
    {
        if (!IsErrorSaved)
            return;
        IsErrorSaved = false;
        lastErrorTime = 0;
        eventController.RaiseEvent<GameStartErrorEvent>(eventParameters);
    }
}
