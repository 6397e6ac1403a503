using System.Collections;
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>Lets an avatar gather from a source with a tool, in steps of equal length.</summary>
public sealed class AvatarGathering : Component, ISubBean
{
    /// <summary>
    /// The distance from a trunk's middle at which an axe hits it, in metres, and the player's speed towards the trunk, in metres a second.
    /// </summary>
    private const float AxeReach = 1.3f;
    private const float StepSpeed = 2;

    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;

    private NetworkPlayer player = null!;
    private Action? collectionCallback;
    private Action<int>? collectionTickCallback;
    private Action? interruptCallback;
    private float collectStopTimer;
    private Vector3? trunk;

    /// <summary>Tag of the tool that the player held when he began. Null if he works with bare hands.</summary>
    private string? heldTool;

    public bool IsRunning { get; private set; }

    /// <summary>
    /// The velocity that brings the player to a trunk that is beyond the axe's reach. Zero if the player is near enough or isn't at work.
    /// </summary>
    public Vector3 ApproachVelocity
    {
        get
        {
            if (!IsRunning || trunk is null)
                return default;
            var way = Maths.Flat(trunk.Value - Transform.Position);
            return Maths.Normal(way) * Math.Clamp((way.Length() - AxeReach) * 10, 0, StepSpeed);
        }
    }

    public void Begin(
        Vector3 sourcePosition, ToolItemInfo? tool, int iterationCount, Action callback, Action<int>? tickCallback, Action? onInterrupt)
    {
        if (tool?.CollectAction is not { OverrideController: not null } action || iterationCount <= 0)
        {
            callback();
            return;
        }
        // Otherwise, the figure would switch between work and stroking in each frame.
        player.PetEndInteract();
        (collectionCallback, collectionTickCallback, interruptCallback) = (callback, tickCallback, onInterrupt);
        (IsRunning, collectStopTimer) = (true, action.HitTime * iterationCount);
        trunk = tool.ToolType == ToolType.Axe ? sourcePosition : null;
        heldTool = inventoryManager.IsItemEquipped(tool.GetName()) ? tool.GetName() : null;
        player.NetworkObject.Call(nameof(RPCCollect), Receivers.All, tool.GetName(), sourcePosition);
        StartRoutine(CountSteps(iterationCount, collectStopTimer / iterationCount));
    }

    public void Interrupt()
    {
        player.Animator.SetBool(AvatarAnimation.Collect, false);
        if (!IsRunning)
            return;
        IsRunning = false;
        StopRoutines();
        collectionTickCallback?.Invoke(0);
        Finish(interruptCallback);
    }

    protected override void OnCreated() => player = SceneObject.Get<NetworkPlayer>()!;

    protected override void OnUpdate()
    {
        // The player has put the tool down if he holds another one, or if an emote or a pose with a pet has reset this parameter.
        if (IsRunning && (!player.Animator.GetBool(AvatarAnimation.Collect)
            || heldTool is not null && !inventoryManager.IsItemEquipped(heldTool)))
            Interrupt();
        // Count only the time in which the animator really plays the work.
        if (!IsRunning || player.Animator.CurrentState(AvatarAnimation.BaseLayer).Tag != AvatarAnimation.CollectTag)
            return;
        collectStopTimer -= Engine.Clock.Delta;
        if (collectStopTimer > 0)
            return;
        IsRunning = false;
        player.Animator.SetBool(AvatarAnimation.Collect, false);
        Finish(collectionCallback);
    }

    [RemoteCall(SentBy.Owner)]
    private void RPCCollect(string toolName, Vector3 sourcePosition)
    {
        if (player.IsMine)
            playerManager.SetLocalPlayerLookDirection(sourcePosition - Transform.Position);
        if (databaseManager.FindInfo<ToolItemInfo>(toolName) is not { CollectAction.OverrideController: { } clips })
            return;
        player.Animator.FadeTo(clips, AvatarAnimation.ClipFade, restarts: false);
        player.Animator.Update(0);
        player.Animator.SetBool(AvatarAnimation.Collect, true);
    }

    private IEnumerator CountSteps(int count, float interval)
    {
        for (var step = 0; step < count && IsRunning; step++)
        {
            collectionTickCallback?.Invoke(step);
            yield return Wait.RealSeconds(interval);
        }
    }

    private void Finish(Action? callback)
    {
        (collectionCallback, collectionTickCallback, interruptCallback) = (null, null, null);
        callback?.Invoke();
    }
}
