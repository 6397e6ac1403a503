/*
 * Streams a body's pose and, where enabled, its velocity and spin from the owner's machine to the
 * copies on others. ReadState must read the values in exactly the order in which WriteState wrote
 * them. It sets the velocities at once, but for the pose it mostly stores a target and the gap to
 * it, which OnPhysicsStep then closes in equal steps on copies that the local player doesn't own.
 * The flag firstTake is set on enabling and holds these steps back until a first state has
 * arrived.
 */
using System.Numerics;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>Sends the pose and motion of a networked body, and moves the copies on other machines accordingly.</summary>
public sealed class RigidbodyStreamView : Component, IStateStream
{
    private Body body = null!;
    private NetworkObject? networkObject;
    private Vector3 networkPosition;
    private Quaternion networkRotation = Quaternion.Identity;
    private float networkTransformDistance;
    private float networkTransformAngle;
    private bool firstTake;

    // Sender and receivers must have the same values here, so set them in the template.
    public bool SynchronizeVelocity { get; set; } = true;

    public bool SynchronizeAngularVelocity { get; set; }

    public bool UseSyncVelocityLag { get; set; }

    public bool TeleportEnabled { get; set; }

    /// <summary>Distance in metres beyond which a copy jumps to the received position, if <see cref="TeleportEnabled"/> is set.</summary>
    public float TeleportIfDistanceGreaterThan { get; set; } = 3;

    public void WriteState(StateWriter state)
    {
        state.Write(Transform.Position);
        state.Write(Transform.Rotation);
        if (SynchronizeVelocity)
            state.WriteMotion(body);
        if (SynchronizeAngularVelocity)
            state.Write(body.AngularVelocity);
    }

    public void ReadState(StateReader state)
    {
        networkPosition = state.ReadVector();
        networkRotation = Maths.OrIdentity(state.ReadRotation());
        if (firstTake)
            (networkTransformAngle, networkTransformDistance) = (0, 0);
        else if (TeleportEnabled && Vector3.Distance(Transform.Position, networkPosition) > TeleportIfDistanceGreaterThan)
            Transform.Position = networkPosition;
        if (SynchronizeVelocity)
        {
            state.ReadMotion(body);
            // Shifts the target to where the body should be by now: at 4 m/s and a lag of 0.05 s,
            // 0.2 m further on.
            if (UseSyncVelocityLag && !firstTake)
                networkPosition += body.Velocity * state.Lag;
            // Measured after the shift above, so that the steps in OnPhysicsStep add up to the
            // whole gap.
            networkTransformDistance = Vector3.Distance(Transform.Position, networkPosition);
        }
        if (SynchronizeAngularVelocity)
        {
            body.AngularVelocity = state.ReadVector();
            networkRotation = Maths.Euler(body.AngularVelocity * state.Lag) * networkRotation;
        }
        networkTransformAngle = firstTake ? 0 : Maths.Angle(Transform.Rotation, networkRotation);
        firstTake = false;
    }

    protected override void OnCreated() => (body, networkObject) = (SceneObject.Get<Body>()!, SceneObject.Get<NetworkObject>());

    protected override void OnEnabled() => firstTake = true;

    protected override void OnPhysicsStep()
    {
        if (firstTake || networkObject is not { IsMine: false } || !Engine.Rooms.ConnectedAndReady)
            return;
        // Each physics step covers this share of the gap measured on arrival, not of what is left,
        // so the speed stays even. With 10 states per second and a gap of 0.5 m, a step moves 0.05
        // m and ten steps close it.
        var share = 1f / Engine.Rooms.StreamRate;
        Transform.Position = Maths.MoveTowards(Transform.Position, networkPosition, networkTransformDistance * share);
        Transform.Rotation = Maths.RotateTowards(Transform.Rotation, networkRotation, networkTransformAngle * share);
    }
}
