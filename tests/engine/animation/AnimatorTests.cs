namespace Drelan.Kesh.Tests.Engine;

public sealed class AnimatorTests : IDisposable
{
    private static readonly AnimatorGraph graph = new AnimatorGraph(
        [
            new KeyedClip("Idle", 1, "0 s hips 0 0 0") { Loops = true },
            new KeyedClip("Run", 1, "0 s hips 0 0 .1", new ClipEvent(0.5f, "Step")) { Loops = true, Travel = new(0, 0, 4) },
            new KeyedClip("Jump", 0.5f, "0 s hips 0 .2 0"),
            new KeyedClip("Swing", 0.5f, "0 s head 40 0 0", new ClipEvent(0.5f, "Hit", 3)),
        ])
        .Floats("Forward")
        .Triggers("Leap")
        .Bools("Attack")
        .Layer("Base")
        .State("Idle")
        .State("Run", tag: "Moving")
        .State("Jump", tag: "Air")
        .State("Greet")
        .Rules("Idle>Run 0 Forward>.1", "Run>Idle 0 Forward<.1", "Run>Jump .1 Leap", "Jump>Run .1 @1")
        .Layer("TopBody", 1, (Pose.Head, 3))
        .State("Rest", "")
        .State("Attack.Attack0", "Swing", behaviour: new StateMessages("AttackBegin", "AttackEnd", 0))
        .Rules("Attack0>Rest 0 @1");

    private readonly TestGame game = new();
    private readonly GameEngine.Visit visit;
    private readonly Animator animator;
    private readonly Ears ears;

    public AnimatorTests()
    {
        visit = game.Engine.Enter();
        var figure = new SceneObject("Figure");
        animator = figure.Add<Animator>(a => a.Graph = graph);
        ears = figure.Add<Ears>();
        game.Engine.Scenes.Active.Add(figure);
    }

    public void Dispose()
    {
        visit.Dispose();
        game.Dispose();
    }

    [Fact]
    public void States_follow_parameters_and_use_triggers_up()
    {
        animator.SetTrigger("Leap");
        game.Step();
        Assert.Equal("Idle", animator.CurrentState().Name);
        Assert.True(animator.IsTriggerSet("Leap"));

        animator.SetFloat("Forward", 1);
        game.Step(2);
        Assert.Equal("Air", animator.CurrentState().Tag);
        Assert.False(animator.IsTriggerSet("Leap"));
        Assert.True(animator.IsFading());

        game.Until(() => animator.CurrentState().Tag == "Moving", 1);
        animator.Rebind();
        Assert.Equal("Idle", animator.CurrentState().Name);
        Assert.Equal(0, animator.GetFloat("Forward"));
    }

    [Fact]
    public void Clips_and_states_call_methods_of_the_animated_object()
    {
        animator.CrossFade(AnimatorGraph.Id("TopBody.Attack.Attack0"), 0.1f);
        game.Until(() => animator.CurrentState(1).Name == "Rest", 1);
        Assert.Equal(["Begin 0", "Hit 3", "End"], ears.Heard);

        ears.Heard.Clear();
        animator.SetFloat("Forward", 1);
        game.Step(160);
        Assert.Equal(["Step", "Step", "Step"], ears.Heard);
    }

    [Fact]
    public void A_clip_that_has_repeated_for_weeks_goes_on_at_its_pace()
    {
        animator.SetFloat("Forward", 1);
        animator.Play("Run", time: 2_000_000);
        game.Step(160);
        Assert.Equal(["Step", "Step", "Step"], ears.Heard);
    }

    [Fact]
    public void Clip_sets_replace_clips_and_keep_states()
    {
        animator.SetFloat("Forward", 1);
        game.Step(5);
        Assert.Equal(4, animator.Velocity.Z, 3);

        animator.Clips = new ClipSet("Lame") { ["Run"] = new KeyedClip("Limp", 2, "0 s hips 0 0 0") { Loops = true,
            Travel = new(0, 0, 1) } };
        animator.Update(0);
        Assert.Equal(("Run", 2f), (animator.CurrentState().Name, animator.CurrentState().Length));
        Assert.Equal(1, animator.Velocity.Z, 3);
        Assert.Equal(0, animator.Transform.Position.Z);

        animator.AppliesMotion = true;
        animator.Transform.Rotation = Maths.Yaw(90);
        animator.Update(0.5f);
        Assert.Equal(0.5f, animator.Transform.Position.X, 3);
    }

    [Fact]
    public void Root_motion_moves_a_body_and_lets_it_fall()
    {
        var body = animator.SceneObject.Add<Body>();
        animator.SceneObject.Add<SphereCollider>();
        animator.Enabled = false;
        animator.Enabled = true;
        animator.AppliesMotion = true;
        animator.SetFloat("Forward", 1);
        game.Step(50);
        Assert.InRange(animator.Transform.Position.Z, 3.4f, 4.1f);
        Assert.True(body.Velocity.Y < -5);
    }

    [Fact]
    public void Layers_move_only_their_part_of_the_pose_by_their_weight()
    {
        animator.SetFloat("Forward", 1);
        animator.Play("Attack0");
        animator.Update(0);
        animator.Update(0);
        Assert.Equal((40f, 0.1f), (animator.ShownPose[Pose.Head], animator.ShownPose[Pose.HipPlace + 2]));

        animator.SetLayerWeight(1, 0.25f);
        animator.Update(0);
        Assert.Equal(10, animator.ShownPose[Pose.Head], 3);
    }

    [Fact]
    public void An_interrupted_fade_goes_on_from_the_pose_it_had_reached()
    {
        animator.SetFloat("Forward", 1);
        animator.Play("Run");
        foreach (var next in new[] { "Jump", "Run", "Jump" })
        {
            animator.Update(0.3f);
            var (height, way) = (animator.ShownPose[Pose.HipPlace + 1], animator.ShownPose[Pose.HipPlace + 2]);
            animator.CrossFade(next, 1);
            animator.Update(0);
            Assert.Equal(height, animator.ShownPose[Pose.HipPlace + 1], 3);
            Assert.Equal(way, animator.ShownPose[Pose.HipPlace + 2], 3);
        }
    }

    [Fact]
    public void A_figure_whose_clip_is_taken_away_fades_from_its_last_pose()
    {
        var (bow, none) = (new ClipSet("Bow") { ["Greet"] = new KeyedClip("Bow", 1, "0 s hips 0 0 .4") }, new ClipSet("None"));
        animator.Clips = bow;
        animator.Play("Greet");
        foreach (var next in new[] { none, null, bow })
        {
            animator.FadeTo(next, 0.1f, restarts: false);
            for (var i = 0; i < 5; i++)
            {
                animator.Update(0.05f);
                Assert.Equal(0.4f, animator.ShownPose[Pose.HipPlace + 2], 3);
            }
        }
        animator.FadeTo(none, 0.1f, restarts: false);
        animator.Update(0.2f);
        animator.CrossFade("Idle", 0.1f);
        animator.Update(0.001f);
        Assert.Equal(0.4f, animator.ShownPose[Pose.HipPlace + 2], 0.01f);
    }

    private sealed class Ears : Component
    {
        public List<string> Heard { get; } = [];

        private void AttackBegin(int number) => Heard.Add($"Begin {number}");

        private void AttackEnd() => Heard.Add("End");

        private void Hit(int strength) => Heard.Add($"Hit {strength}");

        private void Step() => Heard.Add("Step");
    }
}
