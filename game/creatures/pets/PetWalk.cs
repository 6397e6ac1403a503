using System.Numerics;
using Drelan.Kesh.Mission.MobManager;

namespace Drelan.Kesh.Mission.Pets;

/// <summary>How a pet walks.</summary>
public sealed record PetWalkSettings
{
    /// <summary>Metres from its owner at which it is content.</summary>
    public float PrefferableDistance { get; init; } = 1;

    /// <summary>Metres from which on it is brought back.</summary>
    public float MaxDistance { get; init; } = 10;

    /// <summary>In shares of its run.</summary>
    public float MoveSpeed { get; init; } = 1;

    public float MoveAcceleration { get; init; } = 1;

    public float MoveDeacceleration { get; init; } = 1;

    /// <summary>Radians a second.</summary>
    public float RotationSpeed { get; init; } = 1;

    /// <summary>Degrees.</summary>
    public float ObstacleAvoidanceDeltaAngle { get; init; } = 5;

    /// <summary>Height of the world at which it swims.</summary>
    public float Afloat { get; init; } = float.MinValue;

    /// <summary>Metres above the ground at which somebody holds it in his arms.</summary>
    public float LiftHeight { get; init; } = 0.78f;

    /// <summary>Metres by which he draws it nearer then.</summary>
    public float HoldDistance { get; init; } = 0.32f;
}

/// <summary>What is in its way.</summary>
public sealed record PetSensors(SensorTrigger Front, SensorTrigger Left, SensorTrigger Right);

/// <summary>Takes a pet to where it wants to be, in physics steps. Its legs move it: this says how fast, and where to.</summary>
internal sealed class PetWalk(PetWalkSettings settings, Transform body, Random random)
{
    /// <summary>Slower than that is no walking.</summary>
    public const float Standing = 0.05f;

    private const float InteractPointReachDist = 0.2f;
    private const float InteractPointReachMaxTime = 1;
    private const float HandsFactor = 4;
    private const float LiftTime = 0.4f;

    /// <summary>Metres in which it gets from its slowest walk to its full run: so it trots beside who walks.</summary>
    private const float Eagerness = 2.5f;

    /// <summary>To where it runs, seen from its owner: it is always a little late.</summary>
    private static readonly Vector3 beside = new(1.25f, 0, 1.3f);

    private readonly Steering steering = new(settings.RotationSpeed, settings.ObstacleAvoidanceDeltaAngle, random);
    private float target;
    private float moveToHandsTime;
    private float lifted;
    private int side = 1;

    /// <summary>How fast its legs go.</summary>
    public float Amount { get; private set; }

    public void Feel(PetSensors sensors)
    {
        steering.Feel(sensors.Front.Triggered, sensors.Left.Triggered, sensors.Right.Triggered);
        var feels = Amount >= Standing;
        sensors.Front.ResetSensor(feels);
        sensors.Left.ResetSensor(feels);
        sensors.Right.ResetSensor(feels);
    }

    /// <summary>Forgets whom it was with.</summary>
    public void Rest() => (moveToHandsTime, lifted, steering.Forward) = (0, 0, Maths.Normal(Maths.Flat(body.Forward)));

    public void Stop() => (Amount, target) = (0, 0);

    /// <summary>Comes near who stands, and runs beside who walks: behind him he would not see it.</summary>
    /// <param name="bed">Where it would rather be while he stands.</param>
    /// <returns>True while it runs.</returns>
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
        if (left > 0)
            target = settings.MoveSpeed * Math.Clamp(0.25f + left / Eagerness, 0, 1);
        else if (!isOwnerWalking)
            target = 0;
        Hurry(seconds);
        if (Amount < Standing)
            return false;
        steering.Steer(body.Forward, way, seconds);
        Face();
        return left > 0;
    }

    /// <summary>Stands beside its owner and looks at whom he fights.</summary>
    public void Guard(Vector3 direction, float seconds)
    {
        target = 0;
        Hurry(seconds);
        steering.Turn(direction, seconds, HandsFactor);
        Face();
    }

    /// <returns>True when it is there, or has tried for long enough.</returns>
    public bool GoTo(Vector3 place, float seconds)
    {
        moveToHandsTime += seconds;
        var way = place - body.Position;
        if (way.Length() < InteractPointReachDist || moveToHandsTime > InteractPointReachMaxTime)
            return true;
        target = settings.MoveSpeed;
        Hurry(seconds);
        steering.Turn(way, seconds, HandsFactor);
        Face();
        return false;
    }

    /// <returns>Where to put it when it was left behind.</returns>
    public Vector3? CatchUp(Vector3 owner)
    {
        var way = owner - body.Position;
        return way.Length() < settings.MaxDistance ? null : owner - Vector3.Normalize(way) * settings.PrefferableDistance;
    }

    /// <returns>The share of the height to which it has been lifted.</returns>
    public float Lift(float seconds) => Maths.SmoothStep(0, 1, lifted = Math.Min(1, lifted + seconds / LiftTime));

    private void Hurry(float seconds) =>
        Amount = Maths.Lerp(Amount, target, (target > 0 ? settings.MoveAcceleration : settings.MoveDeacceleration) * seconds);

    private void Face()
    {
        if (steering.Forward != Vector3.Zero)
            body.Rotation = Maths.Look(steering.Forward);
    }
}
