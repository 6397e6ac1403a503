using System.Collections;
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>
/// The body of a character, on a child object. It turns to players who speak to him, looks at those who come by, and plays the animations
/// for walking and for passing the time.
/// </summary>
public sealed class NPCFigure : Component, ISubBean
{
    private const float GlanceDistance = 5;
    private const float GlanceSeconds = 3.5f;

    /// <summary>Distance in metres within which a villager greets a player who comes home.</summary>
    private const float GreetDistance = 7;

    /// <summary>Seconds for which no player must have been near before a villager greets one again.</summary>
    private const float Missed = 45;

    /// <summary>Length of the greeting in seconds.</summary>
    private const float GreetSeconds = 2.2f;

    private const float DegreesPerSecond = 240;

    /// <summary>The speed at which the animator's walk parameter is 1, in lengths of the legs a second.</summary>
    private const float FullPace = 4.5f;

    /// <summary>A slower character stands, in metres a second.</summary>
    private const float SlowestWalk = 0.1f;

    /// <summary>Seconds for the blend from one clip to the next, and for fading the character in or out.</summary>
    private const float ClipFade = 0.4f, Fading = 0.8f;

    /// <summary>Largest angle of the head to each side, in degrees.</summary>
    private const float NeckTurn = 55;

    private static readonly int forward = AnimatorGraph.Id("Forward");
    private static readonly int side = AnimatorGraph.Id("Side");
    private static readonly int listening = AnimatorGraph.Id("Listening");
    private static readonly int emote = AnimatorGraph.Id("Emote");

    private static readonly NPCIdleVariant usual = new(null);

    [Inject] private readonly IPlayersIdManager playersIdManager = null!;

    private Animator animator = null!;
    private Puppet puppet = null!;
    private ClipSet? clips;
    private string pose = "";
    private readonly Material skin = new();
    private NetworkPlayer? speaker;
    private Routine? idleRoutine;
    private Vector3 lastPlace;
    private float speed;
    private float yaw;
    private float gazeYaw;
    private float glancedFor;
    private float aloneFor;
    private float greetingLeft;

    public IReadOnlyList<NPCIdleVariant> IdleVariants { get; set; } = [];

    /// <summary>The clips for everything that the idle variants don't replace.</summary>
    public ClipSet? Clips
    {
        get => clips;
        set
        {
            clips = value;
            if (animator is not null)
                animator.FadeTo(value, ClipFade);
        }
    }

    /// <summary>The clips for greeting a player who comes home after a while. If null, the character only looks up.</summary>
    public ClipSet? Greeting { get; set; }

    /// <summary>Whether the character lives in a village. Only there does he greet players who come home.</summary>
    public bool IsAtHome { get; set; }

    /// <summary>
    /// Largest angle by which the body turns to a player who speaks to the character, in degrees. The head does the rest.
    /// </summary>
    public float BodyTurn { get; set; } = 180;

    public bool IsShown
    {
        get => puppet.Visible;
        set => puppet.Visible = value;
    }

    /// <summary>Whether the character fades out, as he goes farther than players can watch him. He fades in when this ends.</summary>
    public bool IsLeaving { get; set; }

    public bool IsGone => !IsShown || skin.Colour.A <= 0;

    /// <summary>The player who speaks to the character, if any.</summary>
    public NetworkPlayer? Speaker
    {
        get => speaker;
        set
        {
            if (speaker == value)
                return;
            speaker = value;
            animator.SetBool(listening, value is not null);
            if (value is not null)
                StopIdling();
            else
                GoIdle();
        }
    }

    /// <summary>Sets the character's pose until the next call: the name of a bool parameter of his animator, or empty.</summary>
    public void Stand(string pose)
    {
        if (this.pose.Length > 0)
            animator.SetBool(this.pose, false);
        this.pose = pose;
        if (pose.Length > 0)
            animator.SetBool(pose, true);
    }

    public void GoIdle()
    {
        if (IdleVariants.Count > 0 && idleRoutine is null)
            idleRoutine = StartRoutine(PassTime());
    }

    /// <summary>Lets the character greet the next player near him as if that one had come home after a while.</summary>
    public void Cheer() => aloneFor = Missed + 1;

    protected override void OnCreated()
    {
        (animator, puppet) = (SceneObject.Get<Animator>()!, SceneObject.Get<Puppet>()!);
        animator.Clips = Clips;
        puppet.Figure.Material = skin;
        lastPlace = Transform.Position;
    }

    protected override void OnStart() => SceneContext.Instance.InjectDependenciesTo(this);

    protected override void OnDisabled() => StopIdling();

    protected override void OnUpdate()
    {
        var seconds = Engine.Clock.Delta;
        if (!IsShown || seconds <= 0)
            return;
        Fade(seconds);
        Walk(seconds);
        var seen = Look(seconds);
        var turn = seen is { } place
            ? Maths.SignedAngle(SceneObject.Parent!.Transform.Forward, Maths.Flat(place - Transform.Position), Vector3.UnitY)
            : 0;
        var wanted = speaker is not null || greetingLeft > 0 ? Math.Clamp(turn, -BodyTurn, BodyTurn) : 0;
        yaw = Maths.MoveTowardsAngle(yaw, wanted, DegreesPerSecond * seconds);
        Transform.LocalRotation = Maths.Yaw(yaw);
        var head = Maths.AngleDelta(yaw, turn);
        // The character doesn't look at what is behind him.
        var aim = MathF.Abs(head) < 110 ? Math.Clamp(head, -NeckTurn, NeckTurn) : 0;
        gazeYaw += (aim - gazeYaw) * MathF.Min(1, 6 * seconds);
        animator.GazeYaw = gazeYaw;
    }

    private void Fade(float seconds)
    {
        var alpha = Math.Clamp(skin.Colour.A + (IsLeaving ? -seconds : seconds) / Fading, 0, 1);
        if (alpha != skin.Colour.A)
            (skin.Colour, skin.Faded) = (skin.Colour.WithAlpha(alpha), alpha < 1);
    }

    /// <summary>Sets the walk animation from the speed at which the host or the network moves the character.</summary>
    private void Walk(float seconds)
    {
        var step = Maths.Flat(Transform.Position - lastPlace);
        lastPlace = Transform.Position;
        // More than a metre in a frame is a teleport, which must not speed up the walk animation.
        var now = step.Length() > 1 ? 0 : step.Length() / seconds;
        speed += (now - speed) * MathF.Min(1, 8 * seconds);
        animator.SetFloat(forward, speed < SlowestWalk ? 0 : speed / (FullPace * animator.Skeleton.Rig.LegLength));
        animator.SetFloat(side, 0);
    }

    /// <summary>
    /// Returns the position at which the character looks: that of the player who speaks to him, or of one who has just come by. He ignores
    /// the spirits of other players, whom the living don't see.
    /// </summary>
    private Vector3? Look(float seconds)
    {
        if (speaker.IsAlive())
            return speaker.Transform.Position;
        var nearest = default(NetworkPlayer);
        var distance = GreetDistance;
        // Runs in every frame: a loop by index allocates nothing, unlike an enumerator.
        var players = playersIdManager.GetAllPlayerInstances();
        for (var i = 0; i < players.Count; i++)
            if (Vector3.Distance(players[i].Transform.Position, Transform.Position) is var away && away < distance
                && (players[i].IsMine || !players[i].IsSpirit()))
                (nearest, distance) = (players[i], away);
        Greet(nearest is not null, seconds);
        glancedFor = distance > GlanceDistance ? 0 : glancedFor + seconds;
        return greetingLeft > 0 || distance < GlanceDistance && glancedFor < GlanceSeconds ? nearest?.Transform.Position : null;
    }

    private void Greet(bool isSomebodyHere, float seconds)
    {
        aloneFor = isSomebodyHere ? aloneFor : aloneFor + seconds;
        if (greetingLeft > 0 && (greetingLeft -= seconds) <= 0)
            GoIdle();
        if (!isSomebodyHere || aloneFor == 0)
            return;
        if (aloneFor > Missed && IsAtHome && Greeting is not null && speed < SlowestWalk)
        {
            StopIdling();
            animator.FadeTo(Greeting, ClipFade);
            animator.SetTrigger(emote);
            greetingLeft = GreetSeconds;
        }
        aloneFor = 0;
    }

    private void StopIdling()
    {
        idleRoutine?.Stop();
        idleRoutine = null;
        foreach (var variant in IdleVariants)
            variant.ShownObject?.SetActive(false);
        animator.FadeTo(Clips, ClipFade);
    }

    /// <summary>
    /// Plays the usual clips and, while the character stands, a random idle variant by turns. A variant needs a clip for his pose.
    /// </summary>
    private IEnumerator PassTime()
    {
        for (var isPause = false; ; isPause = !isPause)
        {
            // Other clips would start his walk again, and he would drag his feet.
            while (speed >= SlowestWalk)
            {
                animator.FadeTo(Clips, ClipFade, restarts: false);
                yield return null;
            }
            var variant = isPause ? IdleVariants[Engine.Random.Next(IdleVariants.Count)] : usual;
            animator.FadeTo(variant.Clips?.Find(pose) is null ? Clips : variant.Clips, ClipFade);
            variant.ShownObject?.SetActive(true);
            yield return null;
            var begun = animator.CurrentState();
            while (animator.CurrentState() is var now && now.State == begun.State && now.NormalizedTime < begun.NormalizedTime + 1)
                yield return null;
            variant.ShownObject?.SetActive(false);
        }
    }
}
