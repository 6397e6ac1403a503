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
    public void Triggers_arrive_once()
    {
        var there = owner.SceneObject.Get<Animator>()!;
        there.SetTrigger("Emote");
        Assert.Empty(EnteredBy(Send));
        there.SetTrigger("Emote");
        Assert.Equal(["Emote"], EnteredBy(Send));
        Assert.Empty(EnteredBy(Send));
    }

    [Theory]
    [InlineData("Dash", false, "Dash")]
    [InlineData("InAir", true, "Move", "Leap")]
    public void A_switch_that_is_turned_for_a_moment_only_arrives_once_even_if_two_states_come_together(
        string name, bool before, params string[] entered)
    {
        var there = owner.SceneObject.Get<Animator>()!;
        there.SetFloat("Forward", 1);
        there.SetBool(name, before);
        Send();
        game.Step(10);
        there.SetBool(name, !before);
        there.SetBool(name, before);
        Assert.Equal(entered, EnteredBy(() =>
        {
            Send();
            Send();
        }));
        Assert.Equal(before, copy.SceneObject.Get<Animator>()!.GetBool(name));
        Assert.Empty(EnteredBy(Send));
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

    [Fact]
    public void A_player_whose_first_state_was_cut_short_is_still_seen_at_work()
    {
        Assert.Throws<WireException>(() => copy.ReadState(new StateReader().Begin(new WireReader(new byte[40]), 1, 0, 0)));
        owner.SceneObject.Get<Animator>()!.SetBool("Collect", true);
        Assert.Equal(["Collect"], EnteredBy(Send));
    }

    private AnimatorStream Add()
    {
        SceneObject figure = new ObjectBuilder(new SceneObject("Figure")).Figure(People.Player, HumanGraph.All).With<AnimatorStream>();
        game.Engine.Scenes.Active.Add(figure);
        return figure.Get<AnimatorStream>()!;
    }

    /// <summary>Returns the states that the copy's animator enters in the next frames.</summary>
    private List<string> EnteredBy(Action action)
    {
        var (here, entered) = (copy.SceneObject.Get<Animator>()!, new List<string>());
        here.StateEntered += Note;
        action();
        game.Step(5);
        here.StateEntered -= Note;
        return entered;

        void Note(int layer, AnimatorState state) => entered.Add(state.Name);
    }

    private void Send()
    {
        var state = new StateWriter();
        owner.WriteState(state);
        copy.ReadState(new StateReader().Begin(new WireReader(state.Wire.ToArray()), 1, 0, 0));
    }
}
