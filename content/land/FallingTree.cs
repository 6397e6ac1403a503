using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Content.Sounds;
using Drelan.Kesh.Global.Sound;
using Drelan.Kesh.Mission.GameCamera;

namespace Drelan.Kesh.Content.Land;

/// <summary>A felled tree tips over with a crack, strikes the ground in a cloud of leaves, and is gone.</summary>
public sealed class FallingTree : Component
{
    /// <summary>Seconds to the ground, and until nothing is left to see.</summary>
    private const float FallTime = 1.7f;
    private const float Life = 4;

    /// <summary>What is lower than this does not fall: metres.</summary>
    private const float LeastHeight = 4;

    /// <summary>Metres to the camera from which on no crown reaches it.</summary>
    private const float CameraReach = 18;

    private static readonly ParticleKind leaves = new()
    {
        Burst = 60, Rate = 0, Duration = 0.1f, Life = (1.4f, 3), Size = (0.13f, 0.05f), Start = new(0.62f, 0.72f, 0.3f), End = new(0.5f, 0.55f, 0.25f, 0),
        Box = new(1.6f, 0.4f, 1.6f), Velocity = new(0, 1.6f, 0), Spread = 1.2f, Gravity = 1.6f, Drag = 1.2f, Wander = 0.8f,
    };

    /// <summary>Until it leans, it would hide whoever stands at its foot: it begins as a shade of itself. Seconds.</summary>
    private const float ClearFrom = 0.7f;
    private const float ClearUntil = 1.4f;
    private const float Shade = 0.35f;

    private readonly Material bark = new() { Faded = true, Colour = Color.White.WithAlpha(Shade) };
    private Quaternion stand;
    private Vector3 axis;
    private float age;

    public static void Let(SceneObject ground, Mesh mesh, in FieldInstance tree)
    {
        if (mesh.Data.High.Y * tree.Scale < LeastHeight)
            return;
        var falling = new SceneObject("Falling tree");
        falling.Transform.SetPose(tree.Position, Maths.Yaw(tree.Yaw));
        falling.Transform.LocalScale = new(tree.Scale);
        falling.Add<MeshRenderer>(renderer => renderer.Mesh = mesh);
        falling.Add<FallingTree>();
        falling.Add<AudioSource>(source =>
            (source.Sound, source.Group, source.SpatialBlend, source.FarDistance, source.PlaysOnEnable) = (WorkSounds.Chop, SoundManager.EffectGroup, 1, 60, true));
        falling.SetParent(ground);
    }

    protected override void OnCreated()
    {
        stand = Transform.Rotation;
        SceneObject.Get<MeshRenderer>()!.Material = bark;
        axis = Vector3.Cross(Vector3.UnitY, FindWay());
    }

    /// <summary>
    /// Away from all who stand at its foot, so that friends who fell it together see the same. Alone, or in their midst, it falls where
    /// its own turn points.
    /// </summary>
    private Vector3 FindWay()
    {
        var near = new List<Collider>();
        Engine.Physics.OverlapSphere(Transform.Position, 3, near);
        var way = Vector3.Zero;
        foreach (var collider in near)
            if (collider.SceneObject.Tag == "Player")
                way += Maths.Normal(Maths.Flat(Transform.Position - collider.Transform.Position));
        return BesideCamera(way.Length() < 0.3f ? Transform.Forward : Maths.Normal(way));
    }

    /// <summary>A crown that comes down over the camera hides everything: such a tree falls to the side.</summary>
    private Vector3 BesideCamera(Vector3 way)
    {
        var sight = Maths.Flat(SceneContext.Instance.GetBean<ICameraManager>().GetGameCameraPosition() - Transform.Position);
        if (sight.Length() > CameraReach || Vector3.Dot(way, Maths.Normal(sight)) < 0.2f)
            return way;
        var side = Maths.Normal(Vector3.Cross(Vector3.UnitY, sight));
        return Vector3.Dot(way, side) < 0 ? -side : side;
    }

    protected override void OnUpdate()
    {
        var before = age;
        age += Engine.Clock.Delta;
        bark.Colour = Color.White.WithAlpha(Maths.Lerp(Shade, 1, Math.Clamp((age - ClearFrom) / (ClearUntil - ClearFrom), 0, 1)));
        bark.Faded = age < ClearUntil;
        // Slowly at first, as long as the last fibres hold.
        var share = Math.Min(age / FallTime, 1);
        Transform.Rotation = Quaternion.CreateFromAxisAngle(axis, share * share * share * 86 * Maths.ToRadians) * stand;
        if (before < FallTime && age >= FallTime)
            Strike();
        if (age > Life - 1)
            Transform.Position -= Vector3.UnitY * Engine.Clock.Delta * 1.5f;
        if (age > Life)
            SceneObject.Destroy();
    }

    private void Strike()
    {
        SceneObject.Get<AudioSource>()!.PlayOnce(WorkSounds.Fall);
        var crown = new SceneObject("Leaves");
        crown.SetParent(SceneObject, keepWorldPose: false);
        crown.Transform.LocalPosition = Vector3.UnitY * (SceneObject.Get<MeshRenderer>()!.Mesh!.Data.High.Y * 0.65f);
        crown.Add<ParticleEmitter>(emitter => emitter.Kind = leaves);
    }
}
