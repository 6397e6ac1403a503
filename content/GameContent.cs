using System.Reflection;
using System.Runtime.CompilerServices;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Content.Puppets;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Content;

/// <summary>Connects the game's authored content with an engine.</summary>
public static class GameContent
{
    public const string FirstScene = "BootScene";

    private const int PreviewLayer = 12;

    /// <summary>Registers the game's scenes, templates, typefaces and layers with an engine.</summary>
    public static void AddTo(GameEngine engine)
    {
        Fonts.Install(engine);
        engine.Module<UserInterface>().KeyMark = Surfaces.KeyMark;
        engine.Scenes.AddFrom(Assembly.GetExecutingAssembly());
        engine.Templates.AddFrom(Assembly.GetExecutingAssembly());
        NameLayers(engine.Layers);
        Building.Buildings.NamePictures();
        // Previews of things that could stand somewhere collide with nothing.
        for (var layer = 0; layer < Layers.Count; layer++)
            engine.Physics.SetTouching(PreviewLayer, layer, false);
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
        // The types that are sent between players are searched for later. Listing all types for the first time is the slow part of that.
        Run(() => typeof(GlobalContext).Assembly.GetTypes());

        // Exceptions are ignored here: the same ones are thrown again, and reported, where the game uses the thing.
        static void Run(Action make) => Task.Run(make).ContinueWith(static task => _ = task.Exception, TaskScheduler.Default);
    }

    private static void NameLayers(Layers layers)
    {
        layers.Name(NetworkPlayer.SpiritLayer, "Spirits");
        layers.Name(8, "Building");
        layers.Name(9, "Terrain");
        // Large, firm things that figures can stand on and have to walk around: rocks, wells, piers, fallen trees.
        layers.Name(10, "Scenery");
        // Invisible walls around the area of the lessons.
        layers.Name(11, "Border");
        layers.Name(PreviewLayer, "Preview");
    }
}
