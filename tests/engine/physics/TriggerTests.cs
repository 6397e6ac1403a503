namespace Drelan.Kesh.Tests.Engine.Physics;

public sealed class TriggerTests
{
    [Theory]
    [InlineData(BodyKind.Static)]
    [InlineData(BodyKind.Kinematic)]
    [InlineData(BodyKind.Dynamic)]
    public void A_trigger_reports_entering_then_each_step_then_leaving(BodyKind kind)
    {
        using var game = new TestGame();
        var zone = game.Put("zone", default, o => o.Box(4, 4, 4, trigger: true).With<Toucher>()).Get<Toucher>()!;
        var guest = game.Put("guest", default, o => o
            .With<Body>(body => (body.Kind, body.UseGravity) = (kind, false)).With<Toucher>()
            .Child("hand", hand => hand.Box(1, 1, 1).With<Toucher>()));
        var (body, hand) = (guest.Get<Toucher>()!, guest.Children[0].Get<Toucher>()!);
        game.Step(3);
        Assert.Equal("start +hand =hand =hand", zone.Take());
        Assert.Equal("start +zone =zone =zone", body.Take());
        Assert.Equal("start +zone =zone =zone", hand.Take());
        // Long enough for a body at rest to fall asleep.
        game.Step(200);
        Assert.Equal(200, zone.Told.Count(told => told == "=hand"));
        zone.Take();

        guest.Transform.Position = new(10, 0, 0);
        game.Step(2);
        Assert.Equal("-hand", zone.Take());
        guest.Transform.Position = default;
        game.Step();
        Assert.Equal("+hand", zone.Take());
        hand.Take();
        game.In(() => guest.Destroy());
        game.Step(2);
        Assert.Equal("=hand -hand", zone.Take());
        Assert.Equal("", hand.Take());
    }

    [Fact]
    public void Switching_a_collider_off_and_on_counts_as_leaving_and_entering()
    {
        using var game = new TestGame();
        var zone = game.Put("zone", default, o => o.Box(4, 4, 4, trigger: true).With<Toucher>());
        var guest = game.Put("guest", default, o => o.Walker().With<Toucher>());
        guest.Get<Body>()!.UseGravity = false;
        var (told, collider) = (guest.Get<Toucher>()!, zone.Get<BoxCollider>()!);
        collider.Enabled = false;
        game.Step(2);
        Assert.Equal("start", told.Take());
        collider.Enabled = true;
        game.Step(2);
        Assert.Equal("+zone =zone", told.Take());
        // The collider is switched off and on between two steps. Both changes must be reported.
        collider.Enabled = false;
        collider.Enabled = true;
        game.Step();
        Assert.Equal("-zone +zone", told.Take());
        // The guest's body sleeps by now, but changes of the zone must still be noticed.
        game.Step(100);
        told.Take();
        zone.Transform.Position = new(0, 20, 0);
        game.Step(2);
        Assert.Equal("-zone", told.Take());
        zone.Transform.Position = default;
        game.Step(2);
        Assert.Equal("+zone =zone", told.Take());
        game.In(() => zone.SetActive(false));
        game.Step(2);
        Assert.Equal("-zone", told.Take());
    }

    [Fact]
    public void A_component_is_told_of_a_touch_only_after_its_start()
    {
        using var game = new TestGame();
        game.Put("zone", default, o => o.Box(4, 4, 4, trigger: true));
        SceneObject? late = null;
        game.Put("maker", default, o => o.With<InStep>(step => step.Then = () =>
            late ??= game.Put("late", default, made => made.Box(1, 1, 1).With<Body>(body => body.UseGravity = false).With<Toucher>())));
        game.Step(3);
        Assert.Equal("start +zone =zone =zone", late!.Get<Toucher>()!.Take());
    }

    [Fact]
    public void Layers_that_do_not_touch_set_off_no_triggers()
    {
        using var game = new TestGame();
        game.Engine.Physics.SetTouching(3, 4, false);
        var zone = game.Put("zone", default, o => o.Box(4, 4, 4, trigger: true).With<Toucher>().Built.Layer = 3).Get<Toucher>()!;
        var guest = game.Put("guest", default, o => o.Walker().Built.Layer = 4);
        game.Step();
        Assert.Equal("start", zone.Take());
        guest.Layer = 5;
        game.Step();
        Assert.Equal("+guest", zone.Take());
    }

    private sealed class InStep : Component
    {
        public Action? Then { get; set; }

        protected override void OnPhysicsStep() => Then?.Invoke();
    }
}
