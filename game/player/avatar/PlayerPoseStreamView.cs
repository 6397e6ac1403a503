using System.Numerics;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>How a copy moves from its current pose to the one that its owner has sent.</summary>
public enum InterpolationType
{
    MoveTowards = 0,
    Lerp = 1,

    /// <summary>The copy takes on the received value at once.</summary>
    Disabled = 2,

    /// <summary>
    /// The copy replays the owner's path with a short delay, for position and rotation together. Physics don't move the copy.
    /// </summary>
    Timeline = 3,
}

/// <summary>Sends the pose and motion of a player's body, and moves the copies on other machines accordingly.</summary>
public sealed class PlayerPoseStreamView : Component, IStateStream
{
    private Body body = null!;
    private NetworkObject? networkObject;
    private Vector3 networkPosition;
    private Vector3 storedPosition;
    private Quaternion networkRotation = Quaternion.Identity;
    private float networkTransformDistance;
    private float networkTransformAngle;
    private bool firstTake;
    private PoseTimeline? timeline;

    // Sender and receivers must have the same values here, so set them in the template.
    public bool SynchronizePosition { get; set; } = true;

    public bool SynchronizeRotation { get; set; } = true;

    public bool SynchronizeVelocity { get; set; } = true;

    public bool SynchronizeAngularVelocity { get; set; }

    public bool UseSyncPositionLag { get; set; }

    public bool UseSyncVelocityLag { get; set; }

    public bool TeleportEnabled { get; set; }

    /// <summary>Distance in metres beyond which a copy jumps to the received position, if <see cref="TeleportEnabled"/> is set.</summary>
    public float TeleportIfDistanceGreaterThan { get; set; } = 3;

    public InterpolationType InterpolationType { get; set; }

    public float LerpSpeed { get; set; }

    public InterpolationType RotationType { get; set; }

    public float RotationLerpSpeed { get; set; } = 5;

    /// <summary>Whether this is a copy that still stands where its owner first appeared, as nothing has arrived from him yet.</summary>
    public bool IsOutdated => firstTake && networkObject is { IsMine: false };

    public void WriteState(StateWriter state)
    {
        if (SynchronizePosition)
        {
            // Physics steps and frames differ in length. Only the drawn position moves evenly from frame to frame.
            var position = body.ShownPosition;
            state.Write(position);
            state.Write(position - storedPosition);
            storedPosition = position;
        }
        if (SynchronizeRotation)
            state.Write(Transform.Rotation);
        if (SynchronizeVelocity)
            state.WriteMotion(body);
        if (SynchronizeAngularVelocity)
            state.Write(body.AngularVelocity);
    }

    public void ReadState(StateReader state)
    {
        if (SynchronizePosition)
        {
            networkPosition = state.ReadVector();
            var direction = state.ReadVector();
            if (UseSyncPositionLag)
                networkPosition += direction * state.Lag;
            networkTransformDistance = Vector3.Distance(Transform.Position, networkPosition);
        }
        if (SynchronizeRotation)
        {
            networkRotation = Maths.OrIdentity(state.ReadRotation());
            networkTransformAngle = Maths.Angle(Transform.Rotation, networkRotation);
        }
        if (firstTake)
            Jump();
        else if (TeleportEnabled && networkTransformDistance > TeleportIfDistanceGreaterThan)
            Transform.Position = networkPosition;
        if (SynchronizeVelocity)
            ReadVelocity(state);
        if (InterpolationType == InterpolationType.Timeline)
            Note(state.SentTime);
        if (SynchronizeAngularVelocity)
        {
            body.AngularVelocity = state.ReadVector();
            networkRotation = Maths.Euler(body.AngularVelocity * state.Lag) * networkRotation;
        }
        firstTake = false;
    }

    protected override void OnCreated()
    {
        (body, networkObject) = (SceneObject.Get<Body>()!, SceneObject.Get<NetworkObject>());
        storedPosition = Transform.Position;
    }

    protected override void OnEnabled()
    {
        firstTake = true;
        timeline?.Clear();
    }

    protected override void OnUpdate()
    {
        if (firstTake || networkObject is not { IsMine: false } || !Engine.Rooms.ConnectedAndReady)
            return;
        var (seconds, share) = (Engine.Clock.Delta, Engine.Rooms.StreamRate * Engine.Clock.Delta);
        if (InterpolationType == InterpolationType.Timeline)
        {
            if (timeline?.Advance(seconds, out var position, out var rotation) == true)
                Transform.SetPose(position, rotation);
            return;
        }
        if (SynchronizePosition)
            Transform.Position = InterpolationType switch
            {
                InterpolationType.MoveTowards => Maths.MoveTowards(Transform.Position, networkPosition, networkTransformDistance * share),
                InterpolationType.Lerp => Vector3.Lerp(Transform.Position, networkPosition, Math.Clamp(LerpSpeed * seconds, 0, 1)),
                _ => networkPosition,
            };
        if (SynchronizeRotation)
            Transform.Rotation = RotationType switch
            {
                InterpolationType.MoveTowards => Maths.RotateTowards(Transform.Rotation, networkRotation, networkTransformAngle * share),
                InterpolationType.Lerp =>
                    Quaternion.Lerp(Transform.Rotation, networkRotation, Math.Clamp(RotationLerpSpeed * seconds, 0, 1)),
                _ => networkRotation,
            };
    }

    private void Jump()
    {
        (networkTransformAngle, networkTransformDistance) = (0, 0);
        if (SynchronizePosition)
            Transform.Position = networkPosition;
        if (SynchronizeRotation)
            Transform.Rotation = networkRotation;
    }

    private void Note(double time)
    {
        body.IsKinematic = true;
        if (timeline is null)
        {
            timeline = new(1f / Engine.Rooms.StreamRate);
            SceneObject.Get<AnimatorStream>()?.MotionDelay = timeline.Delay;
        }
        timeline.Add(time, networkPosition, networkRotation);
    }

    private void ReadVelocity(StateReader state)
    {
        state.ReadMotion(body);
        if (UseSyncVelocityLag && !firstTake)
            networkPosition += body.Velocity * state.Lag;
    }
}
