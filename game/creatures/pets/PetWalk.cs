using System.Numerics;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Mission.PlayerFight;

namespace Drelan.Kesh.Mission.Pets;

public sealed record PetWalkSettings
{
    /// <summary>Distance to the owner at which the pet stops, in metres.</summary>
    public float PrefferableDistance { get; init; } = 1;

    /// <summary>Distance to the owner from which the pet is moved back to him, in metres.</summary>
    public float MaxDistance { get; init; } = 10;

    /// <summary>Highest pace, as a share of the run animation.</summary>
    public float MoveSpeed { get; init; } = 1;

    public float MoveAcceleration { get; init; } = 1;

    public float MoveDeacceleration { get; init; } = 1;

    /// <summary>Turning speed, in radians a second.</summary>
    public float RotationSpeed { get; init; } = 1;

    /// <summary>Angle of a turn away from an obstacle, in degrees.</summary>
    public float ObstacleAvoidanceDeltaAngle { get; init; } = 5;

    /// <summary>Height in the world at which the pet swims.</summary>
    public float Afloat { get; init; } = float.MinValue;

    /// <summary>Height of the water's surface in the world. The pet doesn't lie down below it.</summary>
    public float WaterLevel { get; init; } = float.MinValue;

    /// <summary>Height above the ground at which a player holds the pet in his arms, in metres.</summary>
    public float LiftHeight { get; init; } = 0.78f;

    /// <summary>Distance by which a player draws the pet closer when he lifts it, in metres.</summary>
    public float HoldDistance { get; init; } = 0.32f;
}

/// <summary>The sensors that notice obstacles in the pet's way.</summary>
public sealed record PetSensors(SensorTrigger Front, SensorTrigger Left, SensorTrigger Right);

/// <summary>
/// Takes a pet to where it wants to be, in physics steps. Its animations move it: this class sets their pace and the direction.
/// </summary>
internal sealed class PetWalk(PetWalkSettings settings, Transform body, Random random)
{
    /// <summary>A slower pace counts as standing.</summary>
    public const float StandingPace = 0.05f;

    private const float InteractPointReachDist = 0.2f;
    private const float InteractPointReachMaxTime = 1;
    private const float HandsFactor = 4;
    private const float LiftTime = 0.4f;

    /// <summary>
    /// Distance in metres over which the pace rises from the slowest walk to the full run. So the pet trots beside an owner who walks.
    /// </summary>
    private const float PaceDistance = 2.5f;

    /// <summary>Pace round obstacles, as a share of the run animation. A faster pet would circle round the steps of its way.</summary>
    private const float DetourPace = 0.65f;

    /// <summary>
    /// Where the pet runs while its owner walks, relative to him. The place is ahead of him, as the pet always lags behind a little.
    /// </summary>
    private static readonly Vector3 beside = new(1.25f, 0, 1.3f);

    private readonly Steering steering = new(settings.RotationSpeed, settings.ObstacleAvoidanceDeltaAngle, random);
    private readonly Detour detour = new(body, static (_, _) => false);
    private float target;
    private float moveToHandsTime;
    private float lifted;
    private int side = 1;

    /// <summary>Current pace, as a share of the run animation.</summary>
    public float Amount { get; private set; }

    public void Feel(PetSensors sensors)
    {
        steering.Feel(sensors.Front.Triggered, sensors.Left.Triggered, sensors.Right.Triggered);
        var feels = Amount >= StandingPace;
        sensors.Front.ResetSensor(feels);
        sensors.Left.ResetSensor(feels);
        sensors.Right.ResetSensor(feels);
    }

    /// <summary>Forgets the last player who held the pet.</summary>
    public void ForgetHolder() => (moveToHandsTime, lifted, steering.Forward) = (0, 0, Maths.Normal(Maths.Flat(body.Forward)));

    public void Stop() => (Amount, target) = (0, 0);

    /// <summary>Takes the pet near an owner who stands, or beside one who walks, as he wouldn't see it behind him.</summary>
    /// <param name="bed">Where the pet would rather be while its owner stands, or null.</param>
    /// <returns>True while the pet runs.</returns>
    public bool Follow(Transform owner, bool isOwnerWalking, Vector3? bed, float seconds)
    {
        var way = (bed ?? owner.Position) - body.Position;
        var left = way.Length() - settings.PrefferableDistance;
        if (isOwnerWalking)
        {
            var aside = -Vector3.Dot(way, owner.Right);
            if (MathF.Abs(aside) > beside.X / 2)
                side = MathF.Sign(aside);
            way += owner.ToWorldDirection(beside with { X = beside.X * side });
            left = way.Length();
        }
        // A pet runs beside an owner who walks, and straight to its bed. Only to an owner who stands, it needs a way, as into his house.
        var isDirect = isOwnerWalking || bed is not null;
        var isThere = left <= 0 && (isDirect || !Cover.IsBetween(body.SceneObject.Engine, body.Position, owner.Position));
        var step = isThere || isDirect ? null : detour.Find(owner.Position, seconds);
        if (step is not null)
            target = DetourPace;
        else if (!isOwnerWalking && (isThere || (!isDirect && detour.IsWaiting)))
            target = 0;
        else if (!isThere)
            target = settings.MoveSpeed * Math.Clamp(0.25f + left / PaceDistance, 0, 1);
        UpdatePace(seconds);
        if (Amount < StandingPace)
            return false;
        if (step is { } ahead)
            steering.Turn(ahead, seconds, HandsFactor);
        else
            steering.Steer(body.Forward, way, seconds);
        Face();
        return !isThere;
    }

    /// <summary>Lets the pet stand beside its owner and look in the direction in which he fights.</summary>
    public void Guard(Vector3 direction, float seconds)
    {
        target = 0;
        UpdatePace(seconds);
        steering.Turn(direction, seconds, HandsFactor);
        Face();
    }

    /// <returns>True if the pet has arrived, or has tried for long enough.</returns>
    public bool GoTo(Vector3 place, float seconds)
    {
        moveToHandsTime += seconds;
        var way = place - body.Position;
        if (way.Length() < InteractPointReachDist || moveToHandsTime > InteractPointReachMaxTime)
            return true;
        target = settings.MoveSpeed;
        UpdatePace(seconds);
        steering.Turn(way, seconds, HandsFactor);
        Face();
        return false;
    }

    /// <param name="isBuried">Whether the pet is stuck in the ground, below a building.</param>
    /// <returns>The place to which the pet has to be moved if it can't come by itself, otherwise null.</returns>
    public Vector3? CatchUp(Vector3 owner, bool isBuried)
    {
        var way = owner - body.Position;
        if (!isBuried && way.Length() < settings.MaxDistance)
            return null;
        var beside = Maths.Normal(Maths.Flat(way)) * settings.PrefferableDistance;
        // Behind its owner, a buried pet is farther from the building, but there may be a wall.
        return isBuried && !Cover.IsBetween(body.SceneObject.Engine, owner, owner + beside) ? owner + beside : owner - beside;
    }

    /// <returns>The share of the full height to which the pet has been lifted, 0 to 1.</returns>
    public float Lift(float seconds) => Maths.SmoothStep(0, 1, lifted = Math.Min(1, lifted + seconds / LiftTime));

    private void UpdatePace(float seconds) =>
        Amount = Maths.Lerp(Amount, target, (target > 0 ? settings.MoveAcceleration : settings.MoveDeacceleration) * seconds);

    private void Face()
    {
        if (steering.Forward != Vector3.Zero)
            body.Rotation = Maths.Look(steering.Forward);
    }
}
