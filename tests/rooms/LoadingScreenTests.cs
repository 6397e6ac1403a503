using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.Loading;
using NSubstitute;

namespace Drelan.Kesh.Tests.Rooms;

public sealed class LoadingScreenTests
{
    [Fact]
    public void The_loading_screen_opens_once_and_closes_on_the_next_frame()
    {
        using var game = TestGame.WithBeans(o => o.With<LoadingUIController>().With<Ear>());
        var (loading, view, ear) = (game.Bean<LoadingUIController>(), game.Bean<ILoadingView>(), game.Bean<Ear>());
        // The substitute of a view reports nothing by itself.
        view.When(v => v.Open()).Do(_ => loading.OnOpen());
        view.When(v => v.Close()).Do(_ => loading.OnClose());
        loading.AddListener<LoadingEvent>(ear.Hear, EventContextType.Scene);
        var shown = new List<float>();
        view.When(v => v.SetLoadingPercent(Arg.Any<float>())).Do(call => shown.Add(call.Arg<float>()));
        game.In(loading.OpenLoading);
        game.In(loading.OpenLoading);
        game.Step(500);
        Assert.InRange(shown[^1], 3, 99);
        game.Step(1500);
        Assert.Equal(99, shown[^1]);
        game.In(loading.CloseLoading);
        game.In(loading.CloseLoading);
        Assert.True(loading.IsOpen() && shown[^1] == 100);
        game.Step();
        Assert.False(loading.IsOpen());

        game.In(loading.OpenLoading);
        game.In(loading.CloseLoading);
        game.In(loading.OpenLoading);
        game.Step(10);
        Assert.True(loading.IsOpen());
        Assert.Equal([true, false, true], ear.Heard);
        ear.DestroyNow();
        game.In(loading.CloseLoading);
        game.Step();
        Assert.Equal(3, ear.Heard.Count);
    }

    private sealed class Ear : Component, Bindwell.Core.IBean
    {
        public List<bool> Heard { get; } = [];

        public void Hear(LoadingEventParameters parameters) => Heard.Add(parameters.HasLoading);
    }
}
