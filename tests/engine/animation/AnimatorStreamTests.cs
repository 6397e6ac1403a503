using Drelan.Kesh.Content.Puppets;
using Drelan.Rooms;

namespace Drelan.Kesh.Tests.Engine;

public sealed class AnimatorStreamTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly GameEngine.Visit visit;
    private readonly AnimatorStream owner;
    private readonly AnimatorStream copy;

    public AnimatorStreamTests()
    {
        visit = game.Engine.Enter();
        (owner, copy) = (Add(), Add());
    }

    public void Dispose()
    {
        visit.Dispose();
        game.Dispose();
    }

    [Fact]
    public void A_guests_animator_follows_that_of_the_owner()
    {
        var (there, here) = (owner.SceneObject.Get<Animator>()!, copy.SceneObject.Get<Animator>()!);
        there.SetFloat("Forward", 1.5f);
        there.SetBool("FightState", true);
        there.SetLayerWeight(1, 0.5f);
        there.Clips = WeaponClips.Spear;
        Send();
        Assert.Equal(1.5f, here.GetFloat("Forward"));
        Assert.True(here.GetBool("FightState"));
        Assert.Equal(0.5f, here.GetLayerWeight(1));
        Assert.Same(WeaponClips.Spear, here.Clips);
    }

    [Fact]
    public void Triggers_arrive_once_even_if_states_get_lost()
    {
        var (there, here) = (owner.SceneObject.Get<Animator>()!, copy.SceneObject.Get<Animator>()!);
        there.SetTrigger("Emote");
        Send();
        Assert.False(here.IsTriggerSet("Emote"), "The copy has a trigger that was set before its first state arrived.");
        there.SetTrigger("Emote");
        Lose();
        Send();
        Assert.True(here.IsTriggerSet("Emote"));
        here.ResetTrigger("Emote");
        Send();
        Assert.False(here.IsTriggerSet("Emote"));
    }

    [Fact]
    public void A_switch_that_is_on_only_between_two_states_arrives_once()
    {
        var (there, here) = (owner.SceneObject.Get<Animator>()!, copy.SceneObject.Get<Animator>()!);
        there.SetBool("Dash", true);
        there.SetBool("Dash", false);
        Send();
        Assert.True(here.GetBool("Dash"));
        Send();
        Assert.False(here.GetBool("Dash"));
    }

    [Fact]
    public void A_player_who_joins_late_does_not_see_a_friend_fall_asleep_who_has_slept_before()
    {
        var (there, here) = (owner.SceneObject.Get<Animator>()!, copy.SceneObject.Get<Animator>()!);
        there.SetBool("Sleep", true);
        there.SetBool("Sleep", false);
        game.Step(100);
        Send();
        Assert.False(here.GetBool("Sleep"));
    }

    [Fact]
    public void A_player_who_joins_late_sees_a_friend_dance()
    {
        var (there, here) = (owner.SceneObject.Get<Animator>()!, copy.SceneObject.Get<Animator>()!);
        there.Clips = EmoteClips.Dance1;
        there.Play("Emote");
        Send();
        Assert.Equal("Emote", here.CurrentState().Name);
    }

    private AnimatorStream Add()
    {
        SceneObject figure = new ObjectBuilder(new SceneObject("Figure")).Figure(People.Player, HumanGraph.All).With<AnimatorStream>();
        game.Engine.Scenes.Active.Add(figure);
        return figure.Get<AnimatorStream>()!;
    }

    private void Lose() => owner.WriteState(new StateWriter());

    private void Send()
    {
        var state = new StateWriter();
        owner.WriteState(state);
        copy.ReadState(new StateReader().Begin(new WireReader(state.Wire.ToArray()), 1, 0, 0));
    }
}
