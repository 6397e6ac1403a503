using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Input;

namespace Drelan.Kesh.Global.Tutorial;

/// <summary>Waits until the player has used each input for long enough, at once or in several parts.</summary>
public sealed class InputTutorialAgent : BaseTutorialAgent
{
    private const float Least = 0.0001f;

    [Inject] private readonly IInputManager inputManager = null!;

    private readonly List<Tracker> trackers = [];

    public IReadOnlyList<InputType> TrackedInputs { get; set; } = [];

    /// <summary>Seconds for which each input has to be used, 0 to 10.</summary>
    public float TrackTime { get; set; } = 1;

    /// <summary>Whether the player may use whichever inputs he likes, as their times are added up.</summary>
    public bool IsAnyEnough { get; set; }

    public override void ActivateAgent()
    {
        base.ActivateAgent();
        foreach (var type in TrackedInputs)
        {
            var tracker = new Tracker();
            tracker.Stop = Subscribe(type, tracker);
            trackers.Add(tracker);
        }
    }

    public override void DisableAgent()
    {
        base.DisableAgent();
        foreach (var tracker in trackers)
            tracker.Stop();
        trackers.Clear();
    }

    /// <summary>Measures how long each input is used. Listeners hear only of changes, and a held key changes only once.</summary>
    public override void UpdateProcess()
    {
        if (trackers.Count == 0)
            return;
        foreach (var tracker in trackers)
        {
            if (MathF.Abs(tracker.Value) > Least || tracker.WasMoved)
                tracker.Held += Engine.Clock.Delta;
            tracker.WasMoved = false;
        }
        if (IsAnyEnough ? trackers.Sum(tracker => tracker.Held) >= TrackTime : trackers.TrueForAll(tracker => tracker.Held >= TrackTime))
            AgentProcessed();
    }

    private Action Subscribe(InputType type, Tracker tracker)
    {
        var listener = inputManager.SubscribeToInputEvent(type, tracker.Hear, callWithLastInput: true);
        return () => inputManager.UnsubscribeFromInputEvent(type, listener);
    }

    private sealed class Tracker
    {
        public float Value { get; private set; }

        /// <summary>Whether the input was used in this frame, even if it is released again.</summary>
        public bool WasMoved { get; set; }

        public float Held { get; set; }

        public Action Stop { get; set; } = static () => { };

        public void Hear(float value)
        {
            Value = value;
            WasMoved |= MathF.Abs(value) > Least;
        }
    }
}
