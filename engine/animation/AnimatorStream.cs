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

    /// <summary>Seconds without a state after which the next one leaves out what was on only meanwhile.</summary>
    private const double LongestPause = 1;

    private Animator? animator;
    private byte[]? seen;
    private double lastWritten;

    private Animator Animator => animator ??= SceneObject.Get<Animator>()
        ?? throw new InvalidOperationException("An AnimatorStream needs an Animator on its object.");

    public void WriteState(StateWriter state)
    {
        // A player who is alone sends nothing. The first friend who comes must not see all that he has done until then at once.
        if (Engine.Clock.UnscaledTime - lastWritten > LongestPause)
            Array.Clear(Animator.SwitchedOn);
        lastWritten = Engine.Clock.UnscaledTime;
        state.Write(Animator.Clips is { } clips ? AnimatorGraph.Id(clips.Name) : 0);
        state.Write(Animator.Speed);
        for (var i = 1; i < Animator.LayerCount; i++)
            state.Write(Animator.GetLayerWeight(i));
        for (var i = 0; i < Animator.Values.Length; i++)
            switch (KindOf(i))
            {
                case ParameterKind.Trigger: state.Write(Animator.TriggersSet[i]); break;
                // What is on for a moment only, such as the request for a dash, may be off again when the next state is sent.
                case ParameterKind.Bool: state.Write(Animator.Values[i] != 0 || Animator.SwitchedOn[i]); break;
                default: state.Write(Animator.Values[i]); break;
            }
        state.Write(Animator.CurrentState().State.Id);
        Array.Clear(Animator.SwitchedOn);
    }

    public void ReadState(StateReader state)
    {
        var clips = state.ReadInt();
        Animator.FadeTo(clips == 0 ? null : Animator.Graph!.FindSet(clips) ?? Animator.Clips, ClipFade, restarts: false);
        Animator.Speed = Math.Clamp(ReadNumber(state), 0, 10);
        for (var i = 1; i < Animator.LayerCount; i++)
            Animator.SetLayerWeight(i, ReadNumber(state));
        var isFirst = seen is null;
        seen ??= new byte[Animator.Values.Length];
        for (var i = 0; i < Animator.Values.Length; i++)
            switch (KindOf(i))
            {
                case ParameterKind.Trigger: ReadTrigger(i, state.ReadByte(), isFirst); break;
                case ParameterKind.Bool: Animator.Values[i] = state.ReadBool() ? 1 : 0; break;
                default: Animator.Values[i] = ReadNumber(state); break;
            }
        if (isFirst && state.HasMore && state.ReadInt() is var current && !Animator.CurrentState().Is(current))
            Animator.CrossFade(current, 0, layer: 0);
    }

    /// <summary>Reads a number, or 0 if it is not finite: one such number would spoil the whole pose.</summary>
    private static float ReadNumber(StateReader state) => state.ReadFloat() is var number && float.IsFinite(number) ? number : 0;

    private ParameterKind KindOf(int parameter) => Animator.Graph!.Parameters[parameter].Kind;

    /// <summary>
    /// Sets a trigger if its count has changed since the last state that arrived. Counts also survive lost states. The first
    /// state only gives the starting count: its triggers are long over.
    /// </summary>
    private void ReadTrigger(int parameter, byte count, bool isFirst)
    {
        if (!isFirst && count != seen![parameter])
            Animator.Values[parameter] = 1;
        seen![parameter] = count;
    }
}
