using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// Animates a figure by the states of its graph. Poses the bones and the objects that follow them, but moves its own object only
/// if <see cref="AppliesMotion"/> is set. Parameters and states can be given by name or by <see cref="AnimatorGraph.Id"/>.
/// </summary>
public sealed class Animator : Component
{
    private static readonly Rig commonRig = Rig.Human();

    private readonly float[] pose = new float[Pose.Count];
    private readonly float[] earlierPose = new float[Pose.Count];
    private readonly List<ClipEvent> events = [];
    private readonly List<(int Bone, Transform Point)> points = [];
    private AnimatorGraph? graph;
    private PuppetRenderer? figure;
    private Body? body;
    private LayerRun[] layers = [];

    /// <summary>The states, rules and clips. Setting the graph resets all parameters and layers.</summary>
    public AnimatorGraph? Graph
    {
        get => graph;
        set
        {
            graph = value;
            Values = new float[graph?.Parameters.Count ?? 0];
            Changes = new byte[Values.Length];
            ResetParameters();
            layers = graph is null ? [] : [.. graph.Layers.Select(layer => new LayerRun(this, layer))];
        }
    }

    public Rig Rig
    {
        get => Skeleton.Rig;
        set => Skeleton = new(value);
    }

    /// <summary>The positions of the bones, and the ground under the feet.</summary>
    public Skeleton Skeleton { get; private set; } = new(commonRig);

    /// <summary>Clips that replace clips of the graph with the same names, or null. The states stay the same.</summary>
    public ClipSet? Clips { get; set; }

    /// <summary>Factor for the speed of all clips: 1 is normal, 0 stands still.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Share of the clips' motion that moves the object: below 1, it comes less far in the same time.</summary>
    public float MotionShare { get; set; } = 1;

    /// <summary>
    /// Velocity that the clips of the base layer ask for, in world space and metres a second. Includes <see cref="MotionShare"/>.
    /// </summary>
    public Vector3 Velocity { get; private set; }

    /// <summary>Degrees by which the head is turned to the right, in addition to what the clips do.</summary>
    public float GazeYaw { get; set; }

    /// <summary>
    /// How far the left hand follows clips in which it grips the shaft in the right one: 0 while it holds something itself, else 1.
    /// </summary>
    public float LeftGrip { get; set; } = 1;

    /// <summary>
    /// Whether the animation advances in physics steps instead of frames, so that a body driven by <see cref="Velocity"/> comes
    /// equally far at any frame rate. The figure is drawn between the steps, as bodies are.
    /// </summary>
    public bool InPhysicsSteps { get; set; }

    /// <summary>Whether the animator moves the object by <see cref="Velocity"/>, through its <see cref="Body"/> if it has one.</summary>
    public bool AppliesMotion { get; set; }

    /// <summary>The current pose; see <see cref="Pose"/> for its channels.</summary>
    public ReadOnlySpan<float> ShownPose => pose;

    public int LayerCount => layers.Length;

    /// <summary>Raised with the layer and the new state when a state begins. A fade begins its target state at once.</summary>
    public event Action<int, AnimatorState>? StateEntered;

    public event Action<int, AnimatorState>? StateExited;

    internal float[] Values { get; private set; } = [];

    /// <summary>
    /// How often each trigger was set and each switch was turned on or off, modulo 256. The count of a switch is odd while it is on.
    /// </summary>
    internal byte[] Changes { get; private set; } = [];

    /// <summary>How often the animation has advanced. Each time, the rules see the parameters once.</summary>
    internal int Steps { get; private set; }

    public float GetFloat(string name) => GetFloat(AnimatorGraph.Id(name));

    public float GetFloat(int id) => IndexOf(id) is >= 0 and var index ? Values[index] : 0;

    public bool GetBool(string name) => GetFloat(name) != 0;

    public bool GetBool(int id) => GetFloat(id) != 0;

    /// <summary>Whether the trigger was set and no rule has used it up yet.</summary>
    public bool IsTriggerSet(string name) => GetBool(name);

    /// <summary>Sets a parameter. A name that the graph does not have is ignored.</summary>
    public void SetFloat(string name, float value) => SetFloat(AnimatorGraph.Id(name), value);

    public void SetFloat(int id, float value)
    {
        if (IndexOf(id) is >= 0 and var index)
            Set(index, value);
    }

    public void SetBool(string name, bool value) => SetFloat(name, value ? 1 : 0);

    public void SetBool(int id, bool value) => SetFloat(id, value ? 1 : 0);

    /// <summary>Sets a trigger. It stays set until a rule uses it up or <see cref="ResetTrigger(string)"/> is called.</summary>
    public void SetTrigger(string name) => SetTrigger(AnimatorGraph.Id(name));

    public void SetTrigger(int id)
    {
        if (IndexOf(id) is not (>= 0 and var index))
            return;
        Values[index] = 1;
        Changes[index]++;
    }

    public void ResetTrigger(string name) => SetFloat(name, 0);

    public void ResetTrigger(int id) => SetFloat(id, 0);

    public float GetLayerWeight(int layer) => layers[layer].Weight;

    public void SetLayerWeight(int layer, float weight) => layers[layer].Weight = Math.Clamp(weight, 0, 1);

    /// <summary>Returns the current state of a layer. During a fade, that is the state it leads to.</summary>
    public StateInfo CurrentState(int layer = 0)
    {
        var run = layers[layer];
        var played = run.Clip is { Loops: false } ? MathF.Min(run.Played, StateInfo.AtEnd) : run.Played;
        return new(run.State, played, run.Clip?.Length ?? 0);
    }

    public bool IsFading(int layer = 0) => layers[layer].IsFading;

    /// <summary>Changes to the state at once. A state that no layer has is ignored.</summary>
    /// <param name="layer">Index of the layer, or -1 for the first layer that has the state.</param>
    /// <param name="time">Share of the clip at which to start, 0 to 1.</param>
    public void Play(string state, int layer = -1, float time = 0) => CrossFade(AnimatorGraph.Id(state), 0, layer, time);

    public void CrossFade(string state, float seconds, int layer = -1, float time = 0) =>
        CrossFade(AnimatorGraph.Id(state), seconds, layer, time);

    public void CrossFade(int state, float seconds, int layer = -1, float time = 0)
    {
        for (var i = Math.Max(0, layer); i < (layer < 0 ? layers.Length : layer + 1); i++)
            if (layers[i].Layer.Find(state) is { } found)
            {
                Change(i, found, seconds, time);
                return;
            }
    }

    /// <summary>Replaces <see cref="Clips"/>, and fades from the old ones to the new ones in all layers.</summary>
    /// <param name="restarts">Whether the base layer's current state starts again. Otherwise it goes on, as walking should.</param>
    public void FadeTo(ClipSet? clips, float seconds, bool restarts = true)
    {
        if (clips == Clips)
            return;
        for (var i = 0; i < layers.Length; i++)
            layers[i].LeaveClip(seconds, restarts && i == 0);
        Clips = clips;
    }

    /// <summary>Resets every layer to its first state and weight, and every parameter to its start value.</summary>
    public void Rebind()
    {
        ResetParameters();
        for (var i = 0; i < layers.Length; i++)
        {
            var left = layers[i].State;
            layers[i].Reset();
            if (left != layers[i].State)
                Announce(i, left, layers[i].State);
        }
        Update(0);
    }

    /// <summary>Makes a child object follow a bone, such as <see cref="Bones.ItemR"/> for an item in the right hand.</summary>
    public void Follow(int bone, SceneObject point) => points.Add((bone, point.Transform));

    /// <summary>Advances the animation and poses the figure. The engine calls it every frame; 0 seconds show what was just set.</summary>
    public void Update(float seconds)
    {
        if (layers.Length == 0)
            return;
        Advance(seconds * Speed);
        Show(pose);
        TellEvents();
    }

    internal void PlayPhysicsStep(float seconds)
    {
        if (layers.Length == 0)
            return;
        pose.CopyTo(earlierPose, 0);
        Advance(seconds * Speed);
        // A quick blow may begin and end within one slow frame. A weapon that moved once a frame would not touch its target then.
        MovePoints(pose);
        TellEvents();
    }

    internal void ShowBetweenSteps(float share)
    {
        if (layers.Length == 0)
            return;
        Span<float> shown = stackalloc float[Pose.Count];
        Pose.Blend(earlierPose, pose, share, shown);
        Show(shown);
    }

    protected override void OnEnabled()
    {
        figure = SceneObject.Get<PuppetRenderer>();
        body = SceneObject.Get<Body>();
        Engine.Module<Animation>().Add(this);
    }

    protected override void OnDisabled() => Engine.Module<Animation>().Remove(this);

    /// <summary>Sets the parameter with this index in the graph.</summary>
    internal void Set(int index, float value)
    {
        if (graph!.Parameters[index].Kind == ParameterKind.Bool && value != 0 != (Values[index] != 0))
            Changes[index]++;
        Values[index] = value;
    }

    internal Clip? FindClip(string name) => Clips?.Find(name) ?? graph!.Clips.Find(name);

    /// <summary>Moves the object by <see cref="Velocity"/>. A dynamic body keeps its vertical speed, so that it goes on falling.</summary>
    private void Travel(float seconds)
    {
        if (body is { IsKinematic: false })
            body.Velocity = Velocity with { Y = body.Velocity.Y };
        else
            Transform.Position += Velocity * seconds;
    }

    private int IndexOf(int id) => graph?.Find(id) ?? -1;

    private void ResetParameters()
    {
        for (var i = 0; i < Values.Length; i++)
            Set(i, graph!.Parameters[i].Default);
    }

    private void Advance(float seconds)
    {
        Steps++;
        Span<float> other = stackalloc float[Pose.Count];
        for (var i = 0; i < layers.Length; i++)
        {
            layers[i].Advance(seconds, events);
            if (layers[i].FindRule(Values) is { } rule)
                Follow(rule, i);
            if (i == 0)
                layers[i].Sample(pose);
            else if (layers[i].Weight > 0 && layers[i].Sample(other) * layers[i].Weight is > 0 and var weight)
                Add(other, layers[i].Layer.Mask, weight);
        }
        pose[Pose.Head + 1] += GazeYaw;
        pose[Pose.BothHands] *= LeftGrip;
        Velocity = Transform.ToWorldDirection(layers[0].Velocity * Transform.Scale * Speed * MotionShare);
        if (AppliesMotion)
            Travel(seconds);
    }

    private void Show(ReadOnlySpan<float> shown)
    {
        MovePoints(shown);
        if (figure is not null)
            Skeleton.WriteRows(shown, figure.Bones);
    }

    /// <summary>Poses the bones, and moves the objects that follow them.</summary>
    private void MovePoints(ReadOnlySpan<float> shown)
    {
        Skeleton.Solve(shown);
        foreach (var (bone, point) in points)
            (point.LocalPosition, point.LocalRotation) = (Skeleton.Place(bone), Skeleton.Turn(bone));
    }

    private void Follow(AnimatorRule rule, int layer)
    {
        foreach (var condition in rule.Conditions)
            if (graph!.Parameters[condition.Parameter].Kind == ParameterKind.Trigger)
                Values[condition.Parameter] = 0;
        Change(layer, rule.To, rule.Fade, 0);
    }

    private void Change(int layer, AnimatorState to, float fade, float time)
    {
        var from = layers[layer].State;
        layers[layer].Enter(to, fade, time);
        Announce(layer, from, to);
    }

    private void Announce(int layer, AnimatorState from, AnimatorState to)
    {
        from.Behaviour?.OnExit(this, from);
        StateExited?.Invoke(layer, from);
        to.Behaviour?.OnEnter(this, to);
        StateEntered?.Invoke(layer, to);
    }

    private void Add(ReadOnlySpan<float> other, ReadOnlySpan<float> mask, float weight)
    {
        for (var i = 0; i < pose.Length; i++)
            pose[i] += (other[i] - pose[i]) * mask[i] * weight;
    }

    private void TellEvents()
    {
        // A receiver may change the state or update the animator, which adds and clears events.
        while (events.Count > 0)
        {
            var due = events[0];
            events.RemoveAt(0);
            SceneObject.Tell(due.Method, due.Argument);
        }
    }
}
