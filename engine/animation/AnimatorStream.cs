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
            if (KindOf(i) == ParameterKind.Float)
                Animator.Values[i] = ReadNumber(state);
            else
                changes[i] = state.ReadByte();
        var isFirst = followed is null;
        // What has changed before the first state is long over.
        followed ??= [.. changes];
        Follow();
        if (isFirst && state.HasMore && state.ReadInt() is var current && !Animator.CurrentState().Is(current))
            Animator.CrossFade(current, 0, layer: 0);
    }

    protected override void OnUpdate()
    {
        if (isBehind)
            Follow();
    }

    /// <summary>Reads a number, or 0 if it is not finite: one such number would spoil the whole pose.</summary>
    private static float ReadNumber(StateReader state) => state.ReadFloat() is var number && float.IsFinite(number) ? number : 0;

    private ParameterKind KindOf(int parameter) => Animator.Graph!.Parameters[parameter].Kind;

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
