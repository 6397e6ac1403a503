using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// Moves a figure by the states of its graph. It poses the figure and its points; it never moves the object itself unless
/// <see cref="AppliesMotion"/> says so. Names may be given as text or as <see cref="AnimatorGraph.Id"/>.
/// </summary>
public sealed class Animator : Component
{
    private static readonly Rig commonRig = Rig.Human();

    private readonly float[] pose = new float[Pose.Count];
    private readonly float[] earlierPose = new float[Pose.Count];
    private readonly List<ClipEvent> events = [];
    private readonly List<(int Bone, Transform Point)> points = [];
    private byte[] triggersSet = [];
    private AnimatorGraph? graph;
    private PuppetRenderer? figure;
    private Body? body;
    private LayerRun[] layers = [];

    /// <summary>States, rules and clips. Setting it starts anew.</summary>
    public AnimatorGraph? Graph
    {
        get => graph;
        set
        {
            graph = value;
            Values = new float[graph?.Parameters.Count ?? 0];
            triggersSet = new byte[Values.Length];
            ResetParameters();
            layers = graph is null ? [] : [.. graph.Layers.Select(layer => new LayerRun(this, layer))];
        }
    }

    public Rig Rig
    {
        get => Skeleton.Rig;
        set => Skeleton = new(value);
    }

    /// <summary>Where the bones are, and the ground under the feet.</summary>
    public Skeleton Skeleton { get; private set; } = new(commonRig);

    /// <summary>Clips that replace those of the graph by name; the states go on as they are.</summary>
    public ClipSet? Clips { get; set; }

    /// <summary>How fast everything is played: 1 as usual, 0 stands still.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>What the clips of the base layer would move the body by, in metres a second in the world.</summary>
    public Vector3 Velocity { get; private set; }

    /// <summary>Degrees by which the head turns to the right, on top of what the clips do.</summary>
    public float GazeYaw { get; set; }

    /// <summary>
    /// Plays on in physics steps, so that a body driven by <see cref="Velocity"/> comes equally far at any frame rate. The
    /// figure is drawn between the steps, as bodies are.
    /// </summary>
    public bool InPhysicsSteps { get; set; }

    /// <summary>Moves the object with <see cref="Velocity"/>, through its <see cref="Body"/> if it has one.</summary>
    public bool AppliesMotion { get; set; }

    /// <summary>The pose shown; see <see cref="Pose"/> for its channels.</summary>
    public ReadOnlySpan<float> ShownPose => pose;

    public int LayerCount => layers.Length;

    /// <summary>Told when a state begins, with its layer. A fade counts as the state it leads to from its first moment.</summary>
    public event Action<int, AnimatorState>? StateEntered;

    public event Action<int, AnimatorState>? StateExited;

    internal float[] Values { get; private set; } = [];

    /// <summary>How often each trigger was set, for those who copy this animator.</summary>
    internal ReadOnlySpan<byte> TriggersSet => triggersSet;

    public float GetFloat(string name) => GetFloat(AnimatorGraph.Id(name));

    public float GetFloat(int id) => IndexOf(id) is >= 0 and var index ? Values[index] : 0;

    public int GetInt(string name) => (int)GetFloat(name);

    public int GetInt(int id) => (int)GetFloat(id);

    public bool GetBool(string name) => GetFloat(name) != 0;

    public bool GetBool(int id) => GetFloat(id) != 0;

    /// <summary>Whether the trigger was set and no rule has used it up yet.</summary>
    public bool IsTriggerSet(string name) => GetBool(name);

    public bool IsTriggerSet(int id) => GetBool(id);

    /// <summary>A name that the graph does not know changes nothing.</summary>
    public void SetFloat(string name, float value) => SetFloat(AnimatorGraph.Id(name), value);

    public void SetFloat(int id, float value)
    {
        if (IndexOf(id) is >= 0 and var index)
            Values[index] = value;
    }

    public void SetInt(string name, int value) => SetFloat(name, value);

    public void SetInt(int id, int value) => SetFloat(id, value);

    public void SetBool(string name, bool value) => SetFloat(name, value ? 1 : 0);

    public void SetBool(int id, bool value) => SetFloat(id, value ? 1 : 0);

    /// <summary>Stays set until a rule uses it up or somebody resets it.</summary>
    public void SetTrigger(string name) => SetTrigger(AnimatorGraph.Id(name));

    public void SetTrigger(int id)
    {
        if (IndexOf(id) is not (>= 0 and var index))
            return;
        Values[index] = 1;
        triggersSet[index]++;
    }

    public void ResetTrigger(string name) => SetFloat(name, 0);

    public void ResetTrigger(int id) => SetFloat(id, 0);

    public float GetLayerWeight(int layer) => layers[layer].Weight;

    public void SetLayerWeight(int layer, float weight) => layers[layer].Weight = Math.Clamp(weight, 0, 1);

    /// <summary>The state of a layer; during a fade, the one it leads to.</summary>
    public StateInfo CurrentState(int layer = 0)
    {
        var run = layers[layer];
        var played = run.Clip is { Loops: false } ? MathF.Min(run.Played, StateInfo.AtEnd) : run.Played;
        return new(run.State, played, run.Clip?.Length ?? 0);
    }

    public bool IsFading(int layer = 0) => layers[layer].IsFading;

    /// <summary>Changes to the state at once. A state that no layer has changes nothing.</summary>
    /// <param name="layer">-1 finds the first layer with such a state.</param>
    /// <param name="time">Share of the clip to start from.</param>
    public void Play(string state, int layer = -1, float time = 0) => CrossFade(AnimatorGraph.Id(state), 0, layer, time);

    public void Play(int state, int layer = -1, float time = 0) => CrossFade(state, 0, layer, time);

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

    /// <summary>Plays the present state anew with other clips, going over from the pose it has.</summary>
    public void FadeTo(ClipSet? clips, float seconds)
    {
        if (clips == Clips)
            return;
        if (layers.Length > 0)
            layers[0].LeavePose(seconds);
        Clips = clips;
    }

    /// <summary>Starts anew: every layer in its first state and weight, every parameter as at the beginning.</summary>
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

    /// <summary>Lets an object below this one follow a bone, such as <see cref="Bones.ItemR"/> for what the right hand holds.</summary>
    public void Follow(int bone, SceneObject point) => points.Add((bone, point.Transform));

    /// <summary>Plays on by that time and poses the figure. The game does it once a frame; 0 shows what was just set.</summary>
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

    internal Clip? FindClip(string name) => Clips?.Find(name) ?? graph!.Clips.Find(name);

    /// <summary>A body that physics moves is pushed along the ground and goes on falling; anything else is put there.</summary>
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
            Values[i] = graph!.Parameters[i].Default;
    }

    private void Advance(float seconds)
    {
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
        Velocity = Transform.ToWorldDirection(layers[0].Velocity * Transform.Scale * Speed);
        if (AppliesMotion)
            Travel(seconds);
    }

    private void Show(ReadOnlySpan<float> shown)
    {
        Skeleton.Solve(shown);
        if (figure is not null)
            Skeleton.WriteRows(shown, figure.Bones);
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
