using System.Numerics;
using Drelan.Kesh.Common;
using Drelan.Kesh.Content.Effects;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Content.Puppets;
using Drelan.Kesh.Content.Sounds;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Mission.PlayerFight;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Creatures;

/// <summary>The templates of all wild creatures.</summary>
public static class BeastTemplates
{
    /// <summary>
    /// Least height in metres of the box that weapons hit. Without it, blows at breast height would miss small creatures, most of all those
    /// that stand further down on a slope or below a low floor.
    /// </summary>
    private const float LowestTarget = 2.4f;

    /// <summary>
    /// Largest height of a creature's breast in metres. It has to be lower than plaited fences. If a moose turned beside one, its breast
    /// would slip over the fence otherwise, and physics would throw the moose into the air.
    /// </summary>
    private const float HighestBreast = 0.9f;

    /// <summary>How deep a creature wades into water, as a share of its height.</summary>
    private const float WadingDepth = 0.4f;

    [TemplateFamily]
    public static IEnumerable<Template> All =>
        Wildlife.All.Select(territory => new Template(territory.Creature, t => Build(t, territory.Creature)));

    /// <summary>The templates of the homes on the land. Each makes a creature of one kind live at its place.</summary>
    [TemplateFamily]
    public static IEnumerable<Template> Homes => Wildlife.All.Select(territory => new Template(
        HomeOf(territory.Creature), t =>
        {
            if (territory.Creature == MobType.Owl)
                t.Child("Perch", perch => perch.At(0, -Perch.Height, 0).Tagged(ObjectTags.Scenery).Piece(Perch.Mesh)
                    // Lower than the perch looks, or the collider would push away the owl that sits on it.
                    .With<CapsuleCollider>(trunk =>
                        (trunk.Radius, trunk.Height, trunk.Offset) = (0.15f, Perch.Height - 0.2f, new(0, Perch.Height / 2 - 0.1f, 0))));
            return t.With<MobSpawner>(spawner => spawner.MobType = territory.Creature);
        }));

    /// <summary>Returns the name of the home's template for a kind of creature.</summary>
    public static string HomeOf(string mob) => $"Homes/{mob[(mob.LastIndexOf('/') + 1)..]}Home";

    private static SceneObject Build(TemplateBuilder t, string mob)
    {
        var creature = Puppets.Creatures.Wild(mob);
        var (rig, height) = (creature.Kind.Rig, creature.Kind.Height);
        var isUpright = rig.Kind == RigKind.Upright;
        var radius = Math.Clamp(height * (isUpright ? 0.16f : 0.26f), 0.12f, 0.42f);
        var (back, front) = isUpright ? (-radius, radius) : (rig[Bones.Hips].Z - radius, rig[Bones.Head].Z + radius);
        var target = Math.Max(height, LowestTarget);
        var weapon = new SceneObject("Weapon");
        t.With<NetworkObject>()
            .With<CapsuleCollider>(solid => (solid.Radius, solid.Height, solid.Offset) =
                (radius, Math.Max(height * 0.9f, 2 * radius), Vector3.UnitY * Math.Max(height * 0.45f, radius)))
            // A second collider at the chest keeps the creature at a muzzle's length from the target that it bites.
            .With<SphereCollider>(breast => (breast.Radius, breast.Offset) =
                (radius * 0.8f, new(0, Math.Clamp(height * 0.5f, radius, HighestBreast), isUpright ? 0.22f : front - radius)))
            // The box that weapons hit is as long as the whole body, and high enough that players can hit small creatures without stooping.
            .With<BoxCollider>(all => (all.IsTrigger, all.Size, all.Offset) =
                (true, new(2 * radius + 0.2f, target, front - back + 0.2f), new(0, target / 2, (front + back) / 2)))
            .With<Body>(body => (body.NeverTips, body.Mass, body.UseGravity) = (true, 20 + 200 * radius, !Beasts.IsBird(mob)))
            .With<Animator>(animator =>
            {
                (animator.Graph, animator.InPhysicsSteps) = (creature.Graph, true);
                animator.Follow(Bones.ItemR, weapon);
            })
            .With<Puppet>(puppet => puppet.Kind = creature.Kind)
            .With<Hittable>()
            .With<FigureLook>(look => look.AppearsIn = 1.2f)
            .With<FightLook>(look => (look.Height, look.Tufts) =
                (height * 0.6f, HitEffects.Tufts(creature.Kind.Tints[0])))
            .With<FigureSounds>(sounds => sounds.Weight = Math.Clamp(height, 0.4f, 1.6f))
            .With<CreatureCries>(cries => cries.Creature = mob)
            .Child(weapon);
        if (Beasts.IsBird(mob))
            t.With<FlyingMob>(bird =>
                (bird.HeadHeight, bird.WeaponPlaceholder, bird.Lowest) = (height + 0.2f, weapon, LandShape.WaterLevel));
        else
            t.StandsOnSlopes().With<GroundMob>(beast =>
            {
                (beast.HeadHeight, beast.WeaponPlaceholder) = (height + 0.2f, weapon);
                // The Utopec lives in the water, so no depth stops it.
                if (mob != MobType.Utopec)
                    beast.Lowest = LandShape.WaterLevel - WadingDepth * height;
                (beast.FrontSensor, beast.LeftSensor, beast.RightSensor) =
                    (Feeler(t, "Front", 0, front, radius), Feeler(t, "Left", -40, front, radius), Feeler(t, "Right", 40, front, radius));
            });
        if (Beasts.Fights(mob))
            t.With<HunterMark>();
        return t.With<MobStream>();
    }

    /// <summary>
    /// Adds a sensor that finds obstacles in the creature's way. It reaches from the head as far as the creature needs to turn,
    /// and begins at the height of its knees, as grass and roots are no obstacles.
    /// </summary>
    internal static SensorTrigger Feeler(ObjectBuilder creature, string name, float yaw, float front, float radius, float reach = 1.3f)
    {
        SensorTrigger feeler = null!;
        creature.Child($"{name} feeler", o => o.Turned(yaw)
            .With<BoxCollider>(box => (box.IsTrigger, box.Size, box.Offset) =
                (true, new(yaw == 0 ? 2 * radius : radius, 0.5f, reach), new(0, 0.65f, front + reach / 2)))
            .With(out feeler));
        return feeler;
    }
}
