using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Dialogs;
using Drelan.Kesh.Mission.GameCamera;

namespace Drelan.Kesh.Mission.TargetMark;

/// <summary>
/// An arrow above a place in the world. It grows with the distance of the player, and disappears when the player arrives. It is hidden
/// during conversations, in which it would stand above the picture of the speaker.
/// </summary>
public sealed class WorldTargetMark : Component
{
    private ICameraManager? cameraManager;
    private IDialogsView? talk;
    private SceneObject? playerTransform;
    private IWorldTargetMarkManager worldTargetMarkManager = null!;

    /// <summary>Distance to the arrow at which its place counts as reached, in metres.</summary>
    public float InteractDistance { get; set; } = 2;

    /// <summary>Distance from which on the arrow has its full size, in metres.</summary>
    public float MaxSizeDistance { get; set; } = 10;

    public float MinScale { get; set; } = 0.2f;

    public float MaxScale { get; set; } = 1;

    public int Hash { get; private set; }

    public WorldTargetMarkGroup Group { get; private set; }

    public Vector3 TargetPosition { get; private set; }

    public SceneObject? TargetTransform { get; private set; }

    public void Setup(int hash, WorldTargetMarkGroup group, SceneObject targetTransform, SceneObject? playerTransform,
        IWorldTargetMarkManager worldTargetMarkManager)
    {
        Setup(hash, group, targetTransform.Transform.Position, playerTransform, worldTargetMarkManager);
        TargetTransform = targetTransform;
    }

    public void Setup(int hash, WorldTargetMarkGroup group, Vector3 targetPosition, SceneObject? playerTransform,
        IWorldTargetMarkManager worldTargetMarkManager)
    {
        (Hash, Group, TargetPosition, TargetTransform) = (hash, group, targetPosition, null);
        (this.playerTransform, this.worldTargetMarkManager) = (playerTransform, worldTargetMarkManager);
    }

    protected override void OnStart()
    {
        cameraManager = SceneContext.Instance.GetBean<ICameraManager>();
        talk = SceneContext.Instance.GetBean<IDialogsView>();
    }

    protected override void OnUpdate()
    {
        if (!playerTransform.IsAlive())
            return;
        if (TargetTransform.IsAlive())
            TargetPosition = TargetTransform.Transform.Position;
        var dist = Vector3.Distance(playerTransform.Transform.Position, Transform.Position);
        if (dist < InteractDistance)
        {
            worldTargetMarkManager.RemoveMarksByGroup(Group);
            return;
        }
        var isHidden = talk?.IsActive() == true || IsBeforePlayer(playerTransform.Transform.Position);
        Transform.LocalScale = new(isHidden ? 0 : Maths.Lerp(MinScale, MaxScale, dist / MaxSizeDistance));
    }

    /// <summary>Whether the arrow is nearer to the camera than the player is, and could hide the player.</summary>
    private bool IsBeforePlayer(Vector3 player) => cameraManager?.CurrentNearCamera() is { } camera && camera.IsAlive()
        && Vector3.Distance(camera.Transform.Position, Transform.Position) < Vector3.Distance(camera.Transform.Position, player);
}
