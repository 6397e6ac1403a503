using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Content.Puppets;
using Drelan.Kesh.Content.Sounds;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Mission.Pets;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Content.Creatures;

/// <summary>The templates of dogs and cats, named by the tag of their kind.</summary>
public static class PetTemplates
{
    /// <summary>Distance in metres within which players can stroke a pet.</summary>
    private const float StrokeDistance = 1.6f;

    [TemplateFamily]
    public static IEnumerable<Template> All => Pets.All.Select(pet => new Template(pet.PetType, t => Build(t, pet.PetType)));

    private static SceneObject Build(TemplateBuilder t, string pet)
    {
        var creature = Puppets.Creatures.Pet(pet);
        var (rig, height) = (creature.Kind.Rig, creature.Kind.Height);
        var radius = height * 0.2f;
        var length = rig[Bones.Head].Z - rig[Bones.Hips].Z + 2 * radius;
        // The pet's head stays above the water.
        var afloat = LandShape.WaterLevel - 0.85f * rig[Bones.Head].Y;
        return t.With<NetworkObject>()
            .With<CapsuleCollider>(solid => (solid.Radius, solid.Height, solid.Offset) = (radius, height * 0.8f, new(0, height * 0.4f, 0)))
            .With<BoxCollider>(solid => (solid.Size, solid.Offset) =
                (new(2 * radius, height * 0.35f, length), new(0, height * 0.55f, (rig[Bones.Head].Z + rig[Bones.Hips].Z) / 2)))
            .With<SphereCollider>(near => (near.Radius, near.IsTrigger, near.Offset) = (StrokeDistance, true, new(0, 0.6f, 0)))
            .With<Body>(body => (body.NeverTips, body.Mass, body.Friction) = (true, 8, 0))
            .Figure(creature.Kind, creature.Graph)
            .StandsOnSlopes()
            .Kept<SlopeStance>(stance => stance.Afloat = afloat)
            .Kept<Animator>(animator => animator.InPhysicsSteps = true)
            .With<FigureSounds>(sounds => sounds.Weight = 0.25f)
            .With<PetVoice>(voice => voice.IsDog = pet.Contains("Dog", StringComparison.Ordinal))
            .With<PlayerPoseStreamView>(pose => (pose.TeleportEnabled, pose.InterpolationType) = (true, InterpolationType.Timeline))
            .With<AnimatorStream>()
            .With<PetController>(made => (made.PetType, made.Settings, made.Sensors) =
                (pet, new()
                {
                    MoveSpeed = 1.3f, PrefferableDistance = 1.7f, MoveAcceleration = 4, MoveDeacceleration = 6, RotationSpeed = 2,
                    ObstacleAvoidanceDeltaAngle = 20, WaterLevel = LandShape.WaterLevel, Afloat = afloat,
                }, new(Feeler("Front", 0), Feeler("Left", -40), Feeler("Right", 40))));

        SensorTrigger Feeler(string name, float yaw)
        {
            var feeler = BeastTemplates.Feeler(t, name, yaw, length / 2, radius, reach: 0.8f);
            feeler.NoticesFriends = true;
            return feeler;
        }
    }
}
