using System.Numerics;
using Drelan.Kesh.Content.Puppets;
using Drelan.Kesh.Content.Sounds;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Content;

public sealed class CreatureTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly GameEngine.Visit visit;

    public CreatureTests() => visit = game.Engine.Enter();

    public void Dispose()
    {
        visit.Dispose();
        game.Dispose();
    }

    [Fact]
    public void Every_creature_and_character_has_a_body_and_every_wild_creature_a_voice()
    {
        foreach (var (_, creature) in AllCreatures())
            Assert.InRange(creature.Kind.Mesh(creature.Kind.Pieces).Triangles, 500, 16_000);
        Assert.All(TagsOf(typeof(MobType)), mob => Assert.NotEmpty(CreatureSounds.Of(mob).All));
        foreach (var npc in TagsOf(typeof(NPCName)).Concat(TagsOf(typeof(SpecialistNPCType))))
            Assert.True(People.Find(npc) is { } person && person.Pieces.All(person.Has), npc);
    }

    [Fact]
    public void Every_creature_walks_attacks_and_dies()
    {
        foreach (var (tag, creature) in AllCreatures().Where(one => one.Tag.StartsWith("Mobs", StringComparison.Ordinal)))
        {
            var animator = Add(creature);
            animator.SetFloat("Move", 1);
            game.Step(30);
            Assert.True(animator.CurrentState().Is("Move") && animator.Velocity.Z > 1, tag);

            animator.SetFloat("Move", 0);
            animator.SetBool("Attack", true);
            game.Until(() => animator.CurrentState().Tag == "Attack", 1);
            game.Until(() => animator.CurrentState().Tag != "Attack", 3);
            animator.SetBool("Attack", false);
            animator.SetBool("Dead", true);
            game.Step(80);
            Assert.Equal("Dead", animator.CurrentState().Tag);
            Assert.True(animator.Skeleton.Place(Bones.Hips).Y < creature.Kind.Rig[Bones.Hips].Y * 0.6f, tag);
        }
    }

    [Theory]
    [InlineData(PetType.Dog1)]
    [InlineData(PetType.Cat1)]
    public void A_sleeping_pet_never_twists_its_legs(string pet)
    {
        var animator = Add(Creatures.Pet(pet));
        animator.Play("Sleep");
        game.Step();
        for (var i = 0; i < 220; i++)
        {
            var before = Forelegs();
            game.Step();
            foreach (var (was, now) in before.Zip(Forelegs()))
                Assert.InRange(MathF.Abs(Quaternion.Dot(was, now)), 0.99f, 1.01f);
        }

        Quaternion[] Forelegs() => [animator.Skeleton.Turn(Bones.ForearmL), animator.Skeleton.Turn(Bones.ForearmR)];
    }

    [Fact]
    public void A_running_cat_keeps_all_its_legs_at_the_very_end_of_a_round()
    {
        var animator = Add(Creatures.Pet(PetType.Cat1));
        for (var speed = 0.5f; speed < 1.5f; speed += 0.01f)
        {
            animator.SetFloat("Move", speed);
            animator.Play("Move", time: MathF.BitDecrement(1));
            animator.Update(0);
            Assert.All([Bones.HandL, Bones.HandR, Bones.FootL, Bones.FootR], foot => Assert.InRange(animator.Skeleton.Place(foot).Y, 0, 0.5f));
        }
    }

    [Fact]
    public void Vizuv_dives_and_comes_back_up()
    {
        var boss = Add(new(People.Vizuv, VizuvClips.Graph));
        var watcher = boss.SceneObject.Add<Watcher>();
        boss.SetBool("PhaseChange", true);
        game.Step(100);
        Assert.Equal(["start"], watcher.Told);
        Assert.True(boss.Skeleton.Place(Bones.Head).Y < 0);
        boss.SetBool("PhaseChange", false);
        game.Step(100);
        Assert.Equal(["start", "end", "landed"], watcher.Told);
        Assert.True(boss.CurrentState().Is("Idle"));
    }

    private static IEnumerable<(string Tag, Creature Creature)> AllCreatures() =>
        TagsOf(typeof(MobType)).Select(tag => (tag, Creatures.Wild(tag)))
            .Concat(TagsOf(typeof(PetType)).Select(tag => (tag, Creatures.Pet(tag))));

    private static IEnumerable<string> TagsOf(Type tags) => tags.GetFields().Where(field => field.IsLiteral)
        .Select(field => (string)field.GetValue(null)!);

    private Animator Add(Creature creature)
    {
        SceneObject made = new ObjectBuilder(new SceneObject(creature.Kind.Name)).Figure(creature.Kind, creature.Graph);
        game.Engine.Scenes.Active.Add(made);
        return made.Get<Animator>()!;
    }

    private sealed class Watcher : Component
    {
        public List<string> Told { get; } = [];

        private void OnDivingStart() => Told.Add("start");

        private void OnDivingEnd() => Told.Add("end");

        private void OnTransitionJumpEnd() => Told.Add("landed");
    }
}
