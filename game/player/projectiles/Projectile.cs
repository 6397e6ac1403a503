using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.PlayerFight;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.Projectiles;

public enum ProjectileTrajectoryType
{
    Linear = 0,
    Ballistic = 1,
}

/// <summary>How the target of a projectile is chosen.</summary>
public enum ProjectileLaunchType
{
    CurrentTarget = 0,
    RandomTarget = 1,

    /// <summary>Despite the name, this is the nearest player within the skill's reach.</summary>
    FarestTarget = 2,

    RandomPoint = 3,
}

/// <summary>Flies to a point and explodes there, or on the first player or ground that it touches.</summary>
public sealed class Projectile : Component
{
    private readonly List<Collider> around = [];
    private ProjectileTrajectoryType projectileTrajectory;
    private Vector3 startPoint;
    private Vector3 midPoint1;
    private Vector3 midPoint2;
    private Vector3 targetPoint;
    private float currFlyTime;
    private float flyTime;
    private bool launched;

    public float DamageMin { get; set; } = 1;

    public float DamageMax { get; set; } = 1;

    /// <summary>Radius of the explosion, in metres.</summary>
    public float DamageRadius { get; set; } = 1;

    /// <summary>Raised with the point of the explosion and the seconds until then.</summary>
    public event Action<Vector3, float>? Launched;

    /// <summary>Speed in metres a second.</summary>
    public float FlySpeed { get; set; } = 1;

    /// <summary>Shortest time of a flight, in seconds, so that players close to the thrower can still get away.</summary>
    public float ShortestFlight { get; set; }

    /// <summary>Height of the control points of a ballistic flight, in metres. The projectile rises to three quarters of it.</summary>
    public float FlyHeight { get; set; } = 3;

    /// <summary>Name of the explosion's template.</summary>
    public string HitEffect { get; set; } = "";

    public void Launch(Vector3 startPos, ProjectileTrajectoryType trajectoryType, NetworkPlayer target) =>
        Launch(startPos, trajectoryType, target.Transform.Position);

    public void Launch(Vector3 startPos, ProjectileTrajectoryType trajectoryType, Vector3 target)
    {
        (startPoint, targetPoint, projectileTrajectory) = (startPos, target, trajectoryType);
        var up = Vector3.UnitY * FlyHeight;
        midPoint1 = startPos * 0.67f + target * 0.33f + up;
        midPoint2 = startPos * 0.33f + target * 0.67f + up;
        (currFlyTime, flyTime, launched) = (0, Math.Max(Vector3.Distance(startPos, target) / FlySpeed, ShortestFlight), true);
        Launched?.Invoke(target, flyTime);
    }

    protected override void OnPhysicsStep()
    {
        if (!launched)
            return;
        currFlyTime += Engine.Clock.Delta;
        Transform.Position = PointAt(flyTime > 0 ? Math.Clamp(currFlyTime / flyTime, 0, 1) : 1);
        if (currFlyTime >= flyTime)
            Explode();
    }

    protected override void OnTriggerEntered(Collider other)
    {
        if (other.SceneObject.Tag == ObjectTags.Terrain
            || (other.SceneObject.Tag == ObjectTags.Player && other.SceneObject.Layer != NetworkPlayer.SpiritLayer))
            Explode();
    }

    private Vector3 PointAt(float t)
    {
        if (projectileTrajectory == ProjectileTrajectoryType.Linear)
            return Vector3.Lerp(startPoint, targetPoint, t);
        var u = 1 - t;
        return u * u * u * startPoint + 3 * u * u * t * midPoint1 + 3 * u * t * t * midPoint2 + t * t * t * targetPoint;
    }

    private void Explode()
    {
        if (!launched)
            return;
        launched = false;
        if (Engine.Templates.TryFind(HitEffect, out var burst))
            burst.Instantiate(null, Transform.Position, Maths.Look(Transform.Forward));
        HurtLocalPlayer();
        SceneObject.Destroy();
    }

    /// <summary>
    /// Damages the local player if he is within the explosion. Every machine has its own copy of the projectile, for its own player only.
    /// </summary>
    private void HurtLocalPlayer()
    {
        if (SceneContext.Instance.GetBean<IPlayerManager>().GetLocalPlayer() is not { } player)
            return;
        Engine.Physics.OverlapSphere(Transform.Position, DamageRadius, around);
        if (around.Exists(collider => collider.SceneObject == player.SceneObject && collider.SceneObject.Tag == ObjectTags.Player))
            player.ApplyDamage(new DamageContainer { DamageAmount = float.Lerp(DamageMin, DamageMax, Random.Shared.NextSingle()) });
    }
}
