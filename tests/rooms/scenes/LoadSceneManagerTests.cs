using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.LoadScene;

namespace Drelan.Kesh.Tests.Rooms.Scenes;

public sealed class LoadSceneManagerTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly ILoadSceneManager loader;
    private readonly List<string> told = [];

    public LoadSceneManagerTests()
    {
        loader = game.In(() =>
        {
            var manager = game.Engine.Scenes.Persistent.Add(new SceneObject("Loader")).Add<LoadSceneManager>(loader => loader.SceneInfos =
            [
                new("Menu", SceneContextType.Local),
                new("Forest", SceneContextType.Local, IsGameScene: true),
                new("Sky", SceneContextType.Global),
            ]);
            manager.PostResolved();
            return manager;
        });
        foreach (var name in new[] { "Menu", "Forest", "Sky", "Elsewhere" })
            game.Engine.Scenes.Register(name, _ => { });
        Listen<BeforeLoadSceneEvent>("load");
        Listen<LoadSceneEvent>("loaded");
        Listen<BeforeUnloadSceneEvent>("unload");
        Listen<UnloadSceneEvent>("unloaded");
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_new_mission_scene_replaces_the_previous_one_after_a_delay()
    {
        Load("Menu");
        game.Until(() => told.Contains("loaded Menu"));
        told.Clear();

        game.Engine.Clock.Scale = 0;
        Load("Forest");
        Assert.True(loader.IsMissionSceneLoaded("Forest"));
        game.Step(74);
        Assert.Equal(["load Forest", "unload Menu", "unloaded Menu"], told);
        game.Step(4);
        Assert.Equal("loaded Forest", told[^1]);
        Assert.Equal("Forest", game.Engine.Scenes.Active.Name);

        Load("Forest");
        game.Step(100);
        Assert.Equal(["loaded Forest", "load Forest"], told.TakeLast(2));
    }

    [Fact]
    public void A_newly_requested_scene_replaces_one_that_still_waits_to_load()
    {
        Load("Menu");
        game.Step(10);
        Load("Forest");
        game.Step(200);

        Assert.Equal(["load Menu", "load Forest", "loaded Forest"], told);
    }

    [Fact]
    public void Scenes_that_other_code_loads_raise_events_too()
    {
        Load("Menu");
        game.Until(() => told.Contains("loaded Menu"));
        game.Engine.Scenes.Load("Elsewhere");
        game.Step();
        game.Engine.Scenes.Load("Sky");
        game.Step();

        Assert.Equal(["load Menu", "loaded Menu", "unloaded Menu", "loaded Sky"], told);
        Assert.False(loader.IsAnyMissionSceneLoaded());
        Assert.Throws<ArgumentException>(() => loader.LoadScene("Elsewhere"));
    }

    private void Load(string scene) => game.In(() => loader.LoadScene(scene));

    private void Listen<T>(string what) where T : SceneEvent =>
        loader.AddListener<T>(e => told.Add($"{what} {e.Info.SceneName}"), EventContextType.Global);
}
