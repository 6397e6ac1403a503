using System.Numerics;

namespace Drelan.Engine;

/// <summary>One layer of one animator as it runs: its current state, and the state it is fading from.</summary>
internal sealed class LayerRun
{
    /// <summary>
    /// How fast the values that steer a clip follow their parameters, in units a second. Without this limit, the pose would
    /// jump when a running figure stops.
    /// </summary>
    private const float AmountPerSecond = 8;

    private readonly Animator animator;
    private readonly float[] frozen = new float[Pose.Count];
    private Playing now;
    private Playing before;
    private float faded;
    private float fade;
    private float frozenShare;
    private bool isFrozen;

    public LayerRun(Animator animator, AnimatorLayer layer)
    {
        (this.animator, Layer, Weight) = (animator, layer, layer.Weight);
        now = Start(layer.States[0], 0);
    }

    public AnimatorLayer Layer { get; }

    public float Weight { get; set; }

    public AnimatorState State => now.State;

    public Clip? Clip => ClipOf(now);

    public bool IsFading => before.State is not null;

    /// <summary>Rounds played since the state began: 2.5 is the middle of the third round.</summary>
    public float Played => (float)now.Played;

    /// <summary>Root motion of the clips in metres a second, in the figure's own space.</summary>
    public Vector3 Velocity
    {
        get
        {
            var velocity = VelocityOf(now);
            return IsFading ? Vector3.Lerp(VelocityOf(before), velocity, Share) : velocity;
        }
    }

    private float Share => Maths.SmoothStep(0, fade, faded);

    /// <summary>
    /// Whether other clips have taken away that of the current state, as a weapon does with an emote. The figure then goes on with what it
    /// did, so that it can fade from there to the next state.
    /// </summary>
    private bool LacksClip => !now.State.IsEmpty && Clip is null;

    public void Reset()
    {
        before = default;
        Weight = Layer.Weight;
        now = Start(Layer.States[0], 0);
    }

    public void Enter(AnimatorState state, float seconds, float played)
    {
        if (seconds <= 0)
            before = default;
        else
        {
            // An interrupted fade goes on from the pose it had reached.
            if (IsFading)
                Freeze();
            else
                isFrozen = false;
            before = now;
        }
        (faded, fade) = (0, seconds);
        now = Start(state, played);
    }

    /// <summary>Fades from the clip that is played now to the current state. The caller may replace the clips afterwards.</summary>
    /// <param name="restarts">Whether the state starts again.</param>
    public void LeaveClip(float seconds, bool restarts)
    {
        if (IsFading)
            Freeze();
        else
            isFrozen = false;
        (before, faded, fade) = (now with { Replaced = Clip }, 0, seconds);
        if (restarts)
            now = Start(now.State, 0);
    }

    public void Advance(float seconds, List<ClipEvent> events)
    {
        if (IsFading)
        {
            Play(ref before, seconds, null);
            faded += seconds;
            if (faded >= fade && !LacksClip)
                before = default;
        }
        Play(ref now, seconds, events);
    }

    /// <summary>Returns the first rule that applies in the current state, or null.</summary>
    public AnimatorRule? FindRule(float[] values)
    {
        var share = (float)(Clip is { Loops: true } ? now.Played - Math.Floor(now.Played) : now.Played);
        foreach (var rule in Layer.Rules)
            if (rule.Applies(now.State, share, values))
                return rule;
        return null;
    }

    /// <summary>Fills the pose and returns how much of it the layer shows, 0 to 1. An empty state shows nothing.</summary>
    public float Sample(Span<float> pose)
    {
        var shown = Sample(now, pose);
        if (!IsFading)
            return shown ? 1 : 0;

        Span<float> from = stackalloc float[Pose.Count];
        var fromShare = isFrozen ? frozenShare : Sample(before, from) ? 1 : 0;
        if (isFrozen)
            frozen.CopyTo(from);
        if (!shown)
        {
            from.CopyTo(pose);
            return LacksClip ? fromShare : fromShare * (1 - Share);
        }
        if (fromShare == 0)
            return Share;

        Span<float> to = stackalloc float[Pose.Count];
        pose.CopyTo(to);
        if (animator.Skeleton.Rig.Kind == RigKind.Upright)
            Pose.BlendOnArcs(from, to, Share, pose);
        else
            Pose.Blend(from, to, Share, pose);
        return fromShare + (1 - fromShare) * Share;
    }

    private void Freeze()
    {
        // The shown pose may itself be a blend with the frozen one.
        Span<float> shown = stackalloc float[Pose.Count];
        frozenShare = Sample(shown);
        shown.CopyTo(frozen);
        isFrozen = true;
    }

    private Playing Start(AnimatorState state, float played) => new(state, played, ValueOf(state.Amount), ValueOf(state.Side));

    private float ValueOf(int parameter) => parameter < 0 ? 0 : animator.Values[parameter];

    private Clip? ClipOf(in Playing playing) =>
        playing.Replaced ?? (playing.State is { IsEmpty: false } state ? animator.FindClip(state.Clip ?? state.Name) : null);

    private ClipMoment MomentOf(in Playing playing, Clip clip)
    {
        var time = (float)(clip.Loops ? playing.Played - Math.Floor(playing.Played) : Math.Min(playing.Played, 1));
        return new(time, playing.Amount, playing.Side, animator.Skeleton.Rig);
    }

    private bool Sample(in Playing playing, Span<float> pose)
    {
        if (ClipOf(playing) is not { } clip)
            return false;
        clip.Sample(MomentOf(playing, clip), pose);
        return true;
    }

    private Vector3 VelocityOf(in Playing playing) =>
        ClipOf(playing) is { } clip ? clip.Velocity(MomentOf(playing, clip)) * SpeedOf(playing.State) : default;

    private float SpeedOf(AnimatorState state) => state.Rate * (state.Speed < 0 ? 1 : animator.Values[state.Speed]);

    private void Play(ref Playing playing, float seconds, List<ClipEvent>? events)
    {
        playing.Amount = Maths.MoveTowards(playing.Amount, ValueOf(playing.State.Amount), AmountPerSecond * seconds);
        playing.Side = Maths.MoveTowards(playing.Side, ValueOf(playing.State.Side), AmountPerSecond * seconds);
        if (ClipOf(playing) is not { } clip)
        {
            playing.Played += seconds;
            return;
        }
        var from = playing.Played;
        playing.Played += seconds * SpeedOf(playing.State) * clip.RoundsPerSecond(MomentOf(playing, clip));
        if (events is null)
            return;
        for (var i = 0; i < clip.Events.Count; i++)
            if (Passes(clip.Events[i].Time, from, playing.Played, clip.Loops))
                events.Add(clip.Events[i]);
    }

    private static bool Passes(float time, double from, double to, bool loops) =>
        loops ? Math.Floor(to - time) > Math.Floor(from - time) : from <= time && time < to;

    /// <param name="Replaced">The clip with which a state that is left goes on, although the state has another one by now.</param>
    private record struct Playing(AnimatorState State, double Played, float Amount, float Side, Clip? Replaced = null);
}
