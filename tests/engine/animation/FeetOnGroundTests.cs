using System.Numerics;
using Drelan.Kesh.Content.Puppets;

namespace Drelan.Kesh.Tests.Engine;

public sealed class FeetOnGroundTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly GameEngine.Visit visit;
    private readonly Animator animator;

    public FeetOnGroundTests()
    {
        visit = game.Engine.Enter();
        var figure = new SceneObject("Figure");
        animator = figure.Add<Animator>(a => a.Graph = new AnimatorGraph([new KeyedClip("Idle", 1,
            "0 s hips 0 -.05 0  feet .1 0 0") { Loops = true }])
            .Bools("InAir").Layer("Base").State("Idle"));
        figure.Add<FeetOnGround>();
        game.Engine.Scenes.Active.Add(figure);
    }

    public void Dispose()
    {
        visit.Dispose();
        game.Dispose();
    }

    [Fact]
    public void Feet_stand_on_a_slope()
    {
        // The slope rises to the right by one in four.
        var ground = new SceneObject("Slope");
        ground.Transform.Rotation = Maths.Euler(0, 0, MathF.Atan(0.25f) * Maths.ToDegrees);
        ground.Add<BoxCollider>(box => (box.Size, box.Offset) = (new(10, 1, 10), new(0, -0.5f, 0)));
        game.Engine.Scenes.Active.Add(ground);
        game.Step(60);
        Assert.False(animator.GetBool("InAir"));
        var (left, right) = (animator.Skeleton.Place(Bones.FootL), animator.Skeleton.Place(Bones.FootR));
        Assert.Equal((right.X - left.X) * 0.25f, right.Y - left.Y, 2);
        Assert.True(Vector3.Transform(Vector3.UnitY, animator.Skeleton.Turn(Bones.FootR)).X < -0.15f);
    }

    [Theory]
    [InlineData(RigKind.Upright)]
    [InlineData(RigKind.FourLegged)]
    public void Creatures_stand_on_a_slope(RigKind kind)
    {
        var ground = new SceneObject("Slope");
        ground.Transform.Rotation = Maths.Euler(0, 0, MathF.Atan(0.25f) * Maths.ToDegrees);
        ground.Add<BoxCollider>(box => (box.Size, box.Offset) = (new(10, 1, 10), new(0, -0.5f, 0)));
        game.Engine.Scenes.Active.Add(ground);
        var beast = new SceneObject("Beast");
        var moved = beast.Add<Animator>(made =>
            (made.Graph, made.Rig) = (animator.Graph, kind == RigKind.Upright ? Rig.Human() : Animals.Wolf.Rig));
        beast.Add<SlopeStance>();
        game.Engine.Scenes.Active.Add(beast);
        game.Step(90);
        var (left, right) = (moved.Skeleton.Place(Bones.FootL), moved.Skeleton.Place(Bones.FootR));
        Assert.Equal((right.X - left.X) * 0.25f, right.Y - left.Y, 2);
    }

    [Fact]
    public void A_figure_without_ground_below_counts_as_in_the_air()
    {
        game.Step(20);
        Assert.True(animator.GetBool("InAir"));
        Assert.Equal(0, animator.Skeleton.GroundL);
    }
}
