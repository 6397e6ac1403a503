using System.Reflection;
using System.Runtime.CompilerServices;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Content.Puppets;
using Drelan.Kesh.Content.Sounds;

namespace Drelan.Kesh.Content;

/// <summary>Connects the game's authored content with an engine.</summary>
public static class GameContent
{
    public const string FirstScene = "BootScene";

    /// <summary>Registers the game's scenes, templates, typefaces and layers with an engine.</summary>
    public static void AddTo(GameEngine engine)
    {
        Fonts.Install(engine);
        engine.Module<UserInterface>().KeyMark = Surfaces.KeyMark;
        engine.Scenes.AddFrom(Assembly.GetExecutingAssembly());
        engine.Templates.AddFrom(Assembly.GetExecutingAssembly());
        GameLayers.AddTo(engine.Layers);
        Building.Buildings.NamePictures();
        foreach (var untouchable in new[] { GameLayers.Preview, GameLayers.CameraObstacles })
            for (var layer = 0; layer < Layers.Count; layer++)
                engine.Physics.SetTouching(engine.Layers.Find(untouchable), layer, false);
        var bosses = engine.Layers.Find(GameLayers.Bosses);
        engine.Physics.SetTouching(bosses, bosses, false);
    }

    /// <summary>
    /// Starts to make what the first scenes need, on other threads while the window opens. Code that needs something earlier
    /// makes it itself, or waits for it.
    /// </summary>
    public static void Prepare()
    {
        Run(() => _ = ContentDatabases.All.Count());
        Run(() => new Templates().AddFrom(Assembly.GetExecutingAssembly()));
        Run(() => RuntimeHelpers.RunClassConstructor(typeof(HumanGraph).TypeHandle));
        Run(() => RuntimeHelpers.RunClassConstructor(typeof(Texts).TypeHandle));
        // It burns in the menu.
        Run(() => _ = NatureSounds.Fire.Length);
        // The types that are sent between players are searched for later. Listing all types for the first time is the slow part of that.
        Run(() => typeof(GlobalContext).Assembly.GetTypes());

        // Exceptions are ignored here: the same ones are thrown again, and reported, where the game uses the thing.
        static void Run(Action make) => Task.Run(make).ContinueWith(static task => _ = task.Exception, TaskScheduler.Default);
    }
}
