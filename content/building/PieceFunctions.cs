using System.Numerics;
using Drelan.Kesh.Content.Effects;
using Drelan.Kesh.Content.Sounds;
using Drelan.Kesh.Global.Sound;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Craft;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Building;

/// <summary>The functions of pieces: fires warm, workbenches are worked at, doors swing.</summary>
internal static class PieceFunctions
{
    private static readonly Dictionary<string, Action<ObjectBuilder>> uses = new()
    {
        [BuildingType.Bonfire] = fire => fire.Reach(new(5.6f, 2, 5.6f)).Makes<CookingPlaceController>(2.25f).With<BonfireTrigger>()
            .Signed(BuildingType.Bonfire, 1.7f).Child("Fire", flames => flames.Burning()),
        [BuildingType.StrawWorkbench] = bench => bench.Reach(new(3.6f, 2, 3)).Makes<WorkbenchController>(1.95f)
            .Signed(BuildingType.StrawWorkbench, 1.4f),
        [BuildingType.HunterWorkbench] = bench => bench.Reach(new(3.6f, 2, 3)).Makes<WorkbenchController>(1.95f),
        [BuildingType.CookStoneOven] = oven => oven.Reach(new(4, 2, 4))
            .Makes<CookingPlaceController>(2.75f, place => place.IsCookOven = true)
            .With<BonfireTrigger>().Signed(BuildingType.CookStoneOven, 2.2f)
            .Child("Fire", fire => fire.At(0, 0.5f, 0.6f).With<FlameLight>(light => (light.Strength, light.Radius) = (0.35f, 7))),
        [BuildingType.Torch] = torch => torch.Child("Flame", flame => flame.At(0, VillageThings.FlameHeight, 0)
            .Piece(VillageThings.TorchFlame)
            .With<FlameLight>(light => (light.Strength, light.Radius, light.Offset) = (0.45f, 9, Vector3.UnitY * 0.2f))
            .With<ParticleEmitter>(sparks => sparks.Kind = Fires.Sparks)),
        [BuildingType.CampingBed] = bed => bed.SleepingPlace(0.16f, needsHouse: false),
        [BuildingType.StrawBed] = bed => bed.SleepingPlace(0.22f),
        [BuildingType.WoodenBed] = bed => bed.SleepingPlace(0.53f, isT2: true),
    };

    public static ObjectBuilder Uses(this ObjectBuilder made, BuildingPiece piece)
    {
        uses.GetValueOrDefault(piece.Tag)?.Invoke(made);
        return made;
    }

    /// <summary>Adds the leaf of a door, which players can push open.</summary>
    public static ObjectBuilder Door(this ObjectBuilder door, BuildingPiece piece) =>
        door.Child("Leaf", leaf => leaf.Swings(piece.Mesh, piece.Solids[0]))
            .Child(HouseCheck.Doorway, way =>
            {
                piece.Solids[0].PutOn(way.Tagged(HouseCheck.Doorway).OnLayer(GameLayers.Building).Built);
                way.Built.Get<Collider>()!.IsTrigger = true;
            });

    /// <summary>Hangs a leaf on hinges at the object's position.</summary>
    public static ObjectBuilder Swings(this ObjectBuilder leaf, Mesh mesh, Solid? solid = null)
    {
        leaf.Tagged(ObjectTags.Building).OnLayer(GameLayers.Building).Piece(mesh);
        (solid ?? Solid.Around(mesh, less: 0.02f)).PutOn(leaf.Built);
        return leaf
            .With<Body>(out var body, made => (made.Mass, made.UseGravity, made.Damping) = (9, false, 0.9f))
            .With<Hinge>(hinge => (hinge.Left, hinge.Right) = (-105, 105))
            .With<AudioSource>(out var creak, source =>
            {
                (source.Sound, source.Group, source.SpatialBlend) = (BuildingSounds.DoorOpens, SoundManager.EffectGroup, 1);
                (source.NearDistance, source.FarDistance) = (1.5f, 16);
            })
            .Child("Reach", reach => reach.Reach(new(3, 2, 3)).With<DoorTrigger>(door =>
                (door.Door, door.Creak, door.Closes) = (body, creak, BuildingSounds.DoorCloses)));
    }

    /// <param name="height">Height of the sign that something is ready, in metres.</param>
    private static ObjectBuilder Makes<T>(this ObjectBuilder place, float height, Action<T>? setUp = null)
        where T : WorkbenchController, new() => place
        .With<T>(out var made, maker => setUp?.Invoke(maker))
        .Calls(height, sign => made.ReadySign = sign);

    /// <summary>Adds the area in which players have to stand to use the object.</summary>
    public static T Reach<T>(this T place, Vector3 size) where T : ObjectBuilder
    {
        place.With<BoxCollider>(box => (box.Size, box.Offset, box.IsTrigger) = (size, new(0, size.Y / 2, 0), true));
        return place;
    }
}
