using System.Collections;
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Sources;

namespace Drelan.Kesh.Mission.PlayerFight;

/// <summary>
/// Shoots an arrow when an avatar's bow animation releases it. All players who notice the archer see the arrow, but only his own machine
/// decides what it hits.
/// </summary>
public sealed class Archery : Component, ISubBean
{
    /// <summary>Range of an arrow, in metres.</summary>
    public const float Range = 20;

    /// <summary>Speed of an arrow, in metres a second.</summary>
    private const float ArrowSpeed = 32;

    /// <summary>Distance from the archer at which an arrow starts, in metres.</summary>
    private const float StartDistance = 1;

    /// <summary>Height above the archer's feet from which arrows start, and above the target's feet at which they aim, in metres.</summary>
    private const float StartHeight = 1.4f, TargetHeight = 0.4f;

    /// <summary>
    /// Least distance at which an archer without a target aims, in metres. Otherwise, he would turn aside to shoot at a tree beside him.
    /// </summary>
    private const float LeastAhead = 4;

    /// <summary>By how much the archer raises his aim, in metres, until no fence or the like is before it.</summary>
    private const float NextHeight = 0.2f;

    /// <summary>Cosine of the largest horizontal angle between the view direction and a target, as seen from the camera.</summary>
    private const float MinAimCosine = 0.93f;

    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly ICameraManager cameraManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly IAnnouncementsManager announcementsManager = null!;

    private readonly List<Collider> around = [];
    private NetworkPlayer player = null!;
    private BlowRay ray = null!;

    /// <summary>Name of the flying arrow's template.</summary>
    public string Arrow { get; set; } = "";

    /// <summary>Tags of the items that can be shot, the best first.</summary>
    public IReadOnlyList<string> Arrows { get; set; } = [];

    /// <summary>
    /// Damage of the local player's arrow that is hitting a target now, together with its bow. Null while none is. He may already hold
    /// another weapon.
    /// </summary>
    public int? HitDamage { get; private set; }

    private Vector3 ArrowStart => Transform.Position + Vector3.UnitY * StartHeight;

    /// <summary>
    /// Returns the point at which the local player would shoot: the target closest to the middle of his screen that an arrow can reach, or
    /// else a point straight ahead.
    /// </summary>
    public Vector3 Aim(out Hittable? target)
    {
        target = null;
        // The camera stands beside the player: a near target in the middle of the screen may be far to the side of him.
        var (eye, forward) = (cameraManager.GetGameCameraPosition(), cameraManager.GetGameCameraForward());
        var ahead = Maths.Normal(Maths.Flat(forward));
        Engine.Physics.OverlapSphere(Transform.Position + forward * (Range / 2), Range / 2, around);
        var (aim, nearest) = (MiddleOfScreen(eye, forward), MinAimCosine);
        foreach (var collider in around)
            if (collider.SceneObject.Get<Hittable>() is { } met && !met.IsDead() && collider.SceneObject != SceneObject
                && Vector3.Dot(Maths.Normal(Maths.Flat(met.Transform.Position - eye)), ahead) is var share
                && share > nearest && FindExposed(collider) is { } exposed)
                (target, aim, nearest) = (met, exposed, share);
        return aim;
    }

    protected override void OnCreated() => (player, ray) = (SceneObject.Get<NetworkPlayer>()!, new(Engine.Physics));

    protected override void OnStart() => SceneContext.Instance.InjectDependenciesTo(this);

    /// <summary>Called by the animation clips of bows when the arrow is released.</summary>
    private void Loose()
    {
        // Only the archer's game knows whether he has an arrow, and at whom he aims.
        if (!player.IsMine || player.IsDead())
            return;
        if (TakeArrow() is not { } taken)
        {
            TellMissing();
            return;
        }
        var way = Aim(out var target) - ArrowStart;
        player.NetworkObject.Call(nameof(RPCShoot), Receivers.Others, way);
        Shoot(way, target, taken.GetDamage() + (SceneObject.Get<AvatarCombat>()!.RightHandItem?.GetDamage() ?? 0));
    }

    /// <summary>Tells the player that his bow needs arrows.</summary>
    private void TellMissing() => announcementsManager.ShowAnnouncement(
        localizationManager.Translate(SceneObject.Get<AvatarCombat>()!.RightHandItem?.GetTitle() ?? "") + localizationManager.Fill(
            MissingTool.Needs, localizationManager.Translate(databaseManager.GetInfo<IItemInfo>(Arrows[^1])!.GetTitle())),
        Theme.LightRed);

    [RemoteCall(SentBy.Owner)]
    private void RPCShoot(Vector3 way)
    {
        if (player.IsNoticed() && way.Length() is > StartDistance and < float.PositiveInfinity)
            Shoot(Maths.Normal(way) * Math.Min(way.Length(), Range), null, damage: 0);
    }

    private void Shoot(Vector3 way, Hittable? target, int damage)
    {
        var (from, direction, distance) = (ArrowStart, Maths.Normal(way), way.Length());
        if (ray.Cast(from, direction, distance, out var hit))
            (distance, target) = (hit.Distance, hit.Collider.SceneObject.Get<Hittable>());
        StartRoutine(Fly(Engine.Templates[Arrow].Instantiate(null, from, Maths.Look(direction)), direction, distance, target, damage));
    }

    private IEnumerator Fly(SceneObject arrow, Vector3 direction, float distance, Hittable? target, int damage)
    {
        var from = arrow.Transform.Position;
        var end = from + direction * distance;
        // An arrow hits animals that run on while it flies, so it has to follow them.
        var place = target.IsAlive() ? end - target.Transform.Position : default;
        // Destroys the arrow even if the archer, and this routine with him, is gone before it arrives.
        arrow.Destroy(distance / ArrowSpeed + 0.05f);
        for (var flown = StartDistance; flown < distance; flown += ArrowSpeed * Engine.Clock.Delta)
        {
            if (target.IsAlive())
                end = target.Transform.Position + place;
            (arrow.Transform.Position, arrow.Transform.Rotation) = (Vector3.Lerp(from, end, flown / distance), Maths.Look(end - from));
            yield return null;
        }
        if (!player.IsMine || !target.IsAlive() || target.IsDead())
            yield break;
        HitDamage = damage;
        SceneObject.Get<AvatarCombat>()!.Touch(target);
        HitDamage = null;
    }

    /// <summary>
    /// Returns what the player sees in the middle of his screen. An arrow that flew beside his view would end far to the left of it.
    /// </summary>
    private Vector3 MiddleOfScreen(Vector3 eye, Vector3 forward)
    {
        var beside = eye + forward * Vector3.Dot(ArrowStart - eye, forward);
        return beside + forward * (ray.Cast(beside, forward, Range, out var hit) ? Math.Max(hit.Distance, LeastAhead) : Range);
    }

    /// <summary>Returns the lowest point of a target's body that an arrow can reach. Null if a wall or the like hides all of it.</summary>
    private Vector3? FindExposed(Collider body)
    {
        var (from, point, top) = (ArrowStart, body.Transform.Position + Vector3.UnitY * TargetHeight, body.Bounds.Highest.Y);
        while (ray.Cast(from, point - from, Vector3.Distance(from, point), out var hit) && hit.Collider.SceneObject.Get<Hittable>() is null)
        {
            point.Y += NextHeight;
            if (point.Y >= top)
                return null;
        }
        return point;
    }

    /// <summary>
    /// Takes an arrow of the kind that the player wears: from the bag, or else the worn one. If he wears none, takes the best one in the
    /// bag. Null if he has none.
    /// </summary>
    private WeaponInfo? TakeArrow()
    {
        var worn = inventoryManager.GetEquippedItem(EquipmentSlot.LeftHand)?.GetName();
        var isChosen = Arrows.Contains(worn);
        var arrow = isChosen ? worn : Arrows.FirstOrDefault(kind => inventoryManager.GetItemInventoryCount(kind) > 0);
        if (arrow is null)
            return null;
        if (isChosen && inventoryManager.GetItemInventoryCount(arrow) == 0)
            inventoryManager.UnequipItem(EquipmentSlot.LeftHand);
        else
            inventoryManager.RemoveInventoryItem(arrow, 1);
        return databaseManager.GetInfo<WeaponInfo>(arrow);
    }
}
