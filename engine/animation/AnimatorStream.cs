namespace Drelan.Engine;

/// <summary>
/// Sends the state of an animator from the player who controls the object to all others: parameters, triggers, layer weights,
/// speed and clip set. The clip set must be one of the graph's <see cref="AnimatorGraph.Sets"/>. Players who join late also get the base
/// layer's current state, as the call or trigger that has led to it is long over.
/// </summary>
public sealed class AnimatorStream : Component, IStateStream
{
    /// <summary>Seconds for the blend from one clip set to another.</summary>
    private const float ClipFade = 0.2f;

    private Animator? animator;

    /// <summary>The owner's <see cref="Animator.Changes"/> as they last arrived.</summary>
    private byte[]? changes;

    /// <summary>Those of the changes that this animator has followed. Null before the first complete state.</summary>
    private byte[]? followed;
    private int lastStep = -1;
    private bool isBehind;

    /// <summary>What has arrived for <see cref="MotionParameters"/>, and at which game time the copy follows.</summary>
    private readonly Queue<(double Due, int Parameter, float Value)> motion = new();

    /// <summary>Parameters that must change together with the motion of the body, such as its pace.</summary>
    public IReadOnlyList<string> MotionParameters { get; set; } = [];

    /// <summary>
    /// Seconds by which the body of a copy is late. <see cref="MotionParameters"/> wait as long: otherwise, the copy would begin to walk on
    /// the spot, and glide on after its last step.
    /// </summary>
    public double MotionDelay { get; set; }

    private Animator Animator => animator ??= SceneObject.Get<Animator>()
        ?? throw new InvalidOperationException("An AnimatorStream needs an Animator on its object.");

    public void WriteState(StateWriter state)
    {
        state.Write(Animator.Clips is { } clips ? AnimatorGraph.Id(clips.Name) : 0);
        state.Write(Animator.Speed);
        for (var i = 1; i < Animator.LayerCount; i++)
            state.Write(Animator.GetLayerWeight(i));
        for (var i = 0; i < Animator.Values.Length; i++)
            if (KindOf(i) == ParameterKind.Float)
                state.Write(Animator.Values[i]);
            else
                state.Write(Animator.Changes[i]);
        state.Write(Animator.CurrentState().State.Id);
    }

    public void ReadState(StateReader state)
    {
        var clips = state.ReadInt();
        Animator.FadeTo(clips == 0 ? null : Animator.Graph!.FindSet(clips) ?? Animator.Clips, ClipFade, restarts: false);
        Animator.Speed = Math.Clamp(ReadNumber(state), 0, 10);
        for (var i = 1; i < Animator.LayerCount; i++)
            Animator.SetLayerWeight(i, ReadNumber(state));
        changes ??= new byte[Animator.Values.Length];
        for (var i = 0; i < changes.Length; i++)
        {
            var value = KindOf(i) == ParameterKind.Float ? ReadNumber(state) : state.ReadByte();
            if (followed is not null && MotionDelay > 0 && IsMotion(i))
                motion.Enqueue((Engine.Clock.Time + MotionDelay, i, value));
            else
                Note(i, value);
        }
        var isFirst = followed is null;
        // What has changed before the first state is long over.
        followed ??= [.. changes];
        Follow();
        if (isFirst && state.HasMore && state.ReadInt() is var current && !Animator.CurrentState().Is(current))
            Animator.CrossFade(current, 0, layer: 0);
    }

    /// <summary>
    /// Ends the motion of a copy at once, as its owner now does something for which he stands. His next state may only arrive later. If he
    /// moves after all, it starts the motion again.
    /// </summary>
    public void EndMotion()
    {
        if (followed is null)
            return;
        TakeMotion(double.PositiveInfinity);
        for (var i = 0; i < followed.Length; i++)
        {
            if (!IsMotion(i))
                continue;
            // A switch that was turned an odd number of times is on. Its owner has turned it once more, or is about to.
            followed[i] = changes![i] += (byte)(changes[i] % 2);
            Animator.Set(i, 0);
        }
    }

    protected override void OnUpdate()
    {
        if (TakeMotion(Engine.Clock.Time) || isBehind)
            Follow();
    }

    /// <returns>Whether a parameter was due.</returns>
    private bool TakeMotion(double time)
    {
        var isDue = false;
        for (; motion.TryPeek(out var next) && next.Due <= time; isDue = true)
            Note(next.Parameter, motion.Dequeue().Value);
        return isDue;
    }

    private void Note(int parameter, float value)
    {
        if (KindOf(parameter) == ParameterKind.Float)
            Animator.Values[parameter] = value;
        else
            changes![parameter] = (byte)value;
    }

    /// <summary>Reads a number, or 0 if it is not finite: one such number would spoil the whole pose.</summary>
    private static float ReadNumber(StateReader state) => state.ReadFloat() is var number && float.IsFinite(number) ? number : 0;

    private ParameterKind KindOf(int parameter) => Animator.Graph!.Parameters[parameter].Kind;

    private bool IsMotion(int parameter) => MotionParameters.Contains(Animator.Graph!.Parameters[parameter].Name);

    /// <summary>
    /// Sets the triggers and turns the switches that have changed. Happens at most once between two steps of the animation, so that its
    /// rules also see a switch that was on for a moment only, such as the request for a dash.
    /// </summary>
    private void Follow()
    {
        isBehind = Animator.Steps == lastStep;
        if (isBehind)
            return;
        lastStep = Animator.Steps;
        for (var i = 0; i < followed!.Length; i++)
        {
            var missed = (byte)(changes![i] - followed[i]);
            followed[i] = changes[i];
            if (KindOf(i) == ParameterKind.Trigger && missed > 0)
                Animator.Set(i, 1);
            if (KindOf(i) != ParameterKind.Bool)
                continue;
            if (missed > 0 && missed % 2 == 0)
            {
                // The switch was turned and turned back. The way back follows after the next step.
                followed[i]--;
                isBehind = true;
            }
            Animator.Set(i, followed[i] % 2);
        }
    }
}
