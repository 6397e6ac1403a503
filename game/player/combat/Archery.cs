using System.Collections;
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.PlayerFight;

/// <summary>Lets an arrow fly when an avatar lets go of the string. All see it; the archer's own game knows whom it hits.</summary>
public sealed class Archery : Component, ISubBean
{
    /// <summary>Metres that an arrow flies.</summary>
    public const float Range = 20;

    /// <summary>Metres a second.</summary>
    private const float Pace = 32;

    /// <summary>Metres above the archer's feet, and above those of whom he aims at.</summary>
    private const float Eye = 1.4f, Breast = 0.4f;

    /// <summary>Cosine of the angle to both sides within which he finds a target.</summary>
    private const float Sight = 0.9f;

    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly IList<IHittableHolder> hittableHolders = null!;

    private NetworkPlayer player = null!;

    /// <summary>Template of what flies.</summary>
    public string Arrow { get; set; } = "";

    /// <summary>Tags of what can be shot, the best first.</summary>
    public IReadOnlyList<string> Arrows { get; set; } = [];

    protected override void OnCreated() => player = SceneObject.Get<NetworkPlayer>()!;

    protected override void OnStart() => SceneContext.Instance.InjectDependenciesTo(this);

    /// <summary>Told by the clips of bows.</summary>
    private void Loose()
    {
        if (player.IsMine && !TakeArrow())
            return;
        var from = Transform.Position + Vector3.UnitY * Eye;
        var target = player.IsMine ? FindTarget() : null;
        var way = target is null ? Transform.Forward * Range : target.Transform.Position + Vector3.UnitY * Breast - from;
        var (direction, distance) = (Maths.Normal(way), way.Length());
        // From inside his own body, which is not met so.
        if (Engine.Physics.Raycast(from, direction, out var hit, distance) && hit.Collider.SceneObject.Get<Hittable>() is var met && (met is null || met != target))
            (distance, target) = (hit.Distance, met);
        StartRoutine(Fly(Engine.Templates[Arrow].Instantiate(null, from, Maths.Look(direction)), direction, distance, target));
    }

    private IEnumerator Fly(SceneObject arrow, Vector3 direction, float distance, Hittable? target)
    {
        var from = arrow.Transform.Position;
        for (var flown = 0f; flown < distance; flown += Pace * Engine.Clock.Delta)
        {
            arrow.Transform.Position = from + direction * flown;
            yield return null;
        }
        arrow.Destroy();
        if (player.IsMine && target.IsAlive() && !target.IsDead())
            SceneObject.Get<AvatarCombat>()!.Touch(target);
    }

    /// <summary>From the bag; the one in his hand goes last.</summary>
    private bool TakeArrow()
    {
        foreach (var arrow in Arrows)
            if (inventoryManager.GetItemInventoryCount(arrow) > 0)
            {
                inventoryManager.RemoveInventoryItem(arrow, 1);
                return true;
            }
        if (inventoryManager.GetEquippedItem(EquipmentSlot.LeftHand) is not { } held || !Arrows.Contains(held.GetName()))
            return false;
        inventoryManager.UnequipItem(EquipmentSlot.LeftHand);
        return true;
    }

    private Hittable? FindTarget()
    {
        foreach (var holder in hittableHolders)
            if (holder.TryGetClosestHittable(out var target, Range)
                && Vector3.Dot(Maths.Normal(Maths.Flat(target.Transform.Position - Transform.Position)), Transform.Forward) > Sight)
                return target;
        return null;
    }
}
