using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Content.Sounds;
using Drelan.Kesh.Global.Sound;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Content.Land;

/// <summary>A felled tree, which tips over with a crack, hits the ground in a cloud of leaves, and disappears.</summary>
public sealed class FallingTree : Component
{
    /// <summary>Seconds until the tree hits the ground. After <see cref="LifeSeconds"/> seconds it is gone.</summary>
    private const float FallTime = 1.7f;
    private const float LifeSeconds = 4;

    /// <summary>Lowest height of a tree that falls, in metres. Lower things just disappear.</summary>
    private const float LeastHeight = 4;

    /// <summary>Number of directions in which a tree can fall. They are so close together that no step between them is visible.</summary>
    private const int Directions = 72;

    /// <summary>Radius of the crown in metres. A camera within it would see nothing but leaves.</summary>
    private const float CrownRadius = 5;

    private static readonly ParticleKind leaves = new()
    {
        Burst = 60, Rate = 0, Duration = 0.1f, Life = (1.4f, 3), Size = (0.13f, 0.05f), Start = new(0.62f, 0.72f, 0.3f),
        End = new(0.5f, 0.55f, 0.25f, 0),
        Box = new(1.6f, 0.4f, 1.6f), Velocity = new(0, 1.6f, 0), Spread = 1.2f, Gravity = 1.6f, Drag = 1.2f, Wander = 0.8f,
    };

    /// <summary>
    /// Seconds after which the tree starts to turn solid, until <see cref="ClearUntil"/>. Before that it is transparent, as an upright
    /// tree would hide the player at its foot.
    /// </summary>
    private const float ClearFrom = 0.7f;
    private const float ClearUntil = 1.4f;
    private const float Shade = 0.35f;

    private readonly Material bark = new() { Faded = true, Colour = Color.White.WithAlpha(Shade) };
    private ICameraManager cameraManager = null!;
    private Quaternion stand;
    private Vector3 axis;
    private float height;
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
            (source.Sound, source.Group, source.SpatialBlend, source.FarDistance, source.PlaysOnEnable) =
                (WorkSounds.Chop, SoundManager.EffectGroup, 1, 60, true));
        falling.SetParent(ground);
    }

    /// <summary>
    /// Returns the direction in which the tree falls: away from the players within its reach. All peers choose the same
    /// direction, as they share the tree and the positions of the players. If several directions are equally good, the one
    /// nearest to the tree's own wins.
    /// </summary>
    /// <param name="ahead">The tree's own direction: level, of length 1.</param>
    internal static Vector3 FindWay(Vector3 foot, Vector3 ahead, float height, IEnumerable<Vector3> players)
    {
        var near = new List<(Vector3 Way, float Weight)>();
        foreach (var player in players)
            if (Maths.Flat(player - foot) is var way && way.Length() is > 0.01f and var distance && distance < height + 2)
                near.Add((way / distance, Math.Clamp((height + 2 - distance) / height, 0, 1)));
        var (best, least) = (ahead, float.MaxValue);
        for (var i = 0; i < Directions; i++)
        {
            var way = Vector3.Transform(ahead, Maths.Yaw(i * 360f / Directions));
            var danger = -0.05f * Vector3.Dot(way, ahead);
            foreach (var (player, weight) in near)
                danger += weight * MathF.Pow(1 + Vector3.Dot(way, player), 2);
            if (danger < least)
                (best, least) = (way, danger);
        }
        return best;
    }

    protected override void OnCreated()
    {
        (cameraManager, stand) = (SceneContext.Instance.GetBean<ICameraManager>(), Transform.Rotation);
        var renderer = SceneObject.Get<MeshRenderer>()!;
        renderer.Material = bark;
        height = renderer.Mesh!.Data.High.Y * Transform.LocalScale.Y;
        var players = SceneContext.Instance.GetBean<IPlayersIdManager>().GetAllPlayerInstances();
        axis = Vector3.Cross(
            Vector3.UnitY, FindWay(Transform.Position, Transform.Forward, height, players.Select(player => player.Transform.Position)));
    }

    protected override void OnUpdate()
    {
        var before = age;
        age += Engine.Clock.Delta;
        // The tree starts slowly, as long as the last fibres hold.
        var share = Math.Min(age / FallTime, 1);
        Transform.Rotation = Quaternion.CreateFromAxisAngle(axis, share * share * share * 86 * Maths.ToRadians) * stand;
        Clear();
        if (before < FallTime && age >= FallTime)
            Strike();
        if (age > LifeSeconds - 1)
            Transform.Position -= Vector3.UnitY * Engine.Clock.Delta * 1.5f;
        if (age > LifeSeconds)
            SceneObject.Destroy();
    }

    /// <summary>Makes the tree transparent at first, and whenever the camera is inside its crown.</summary>
    private void Clear()
    {
        var eye = cameraManager.GetGameCameraPosition() - Transform.Position;
        var trunk = Vector3.Transform(Vector3.UnitY, Transform.Rotation);
        var away = Vector3.Distance(eye, trunk * Math.Clamp(Vector3.Dot(eye, trunk), 0, height));
        var share = Math.Clamp(Math.Min((age - ClearFrom) / (ClearUntil - ClearFrom), away / CrownRadius * 2 - 1), 0, 1);
        bark.Colour = Color.White.WithAlpha(Maths.Lerp(Shade, 1, share));
        bark.Faded = share < 1;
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
