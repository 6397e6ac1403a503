using System.Reflection;
using System.Runtime.CompilerServices;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Content.Puppets;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Content;

/// <summary>All that is authored for the game.</summary>
public static class GameContent
{
    /// <summary>The scene the game begins with.</summary>
    public const string FirstScene = "BootScene";

    private const int PreviewLayer = 12;

    /// <summary>Makes the scenes, templates and typefaces known to a game.</summary>
    public static void AddTo(GameEngine engine)
    {
        Fonts.Install(engine);
        engine.Module<UserInterface>().KeyMark = Looks.KeyMark;
        engine.Scenes.AddFrom(Assembly.GetExecutingAssembly());
        engine.Templates.AddFrom(Assembly.GetExecutingAssembly());
        NameLayers(engine.Layers);
        Building.Buildings.NamePictures();
        // What is only shown where it could stand touches nothing.
        for (var layer = 0; layer < Layers.Count; layer++)
            engine.Physics.SetTouching(PreviewLayer, layer, false);
    }

    /// <summary>
    /// Makes what the first scenes need on other threads, while the window opens. Whoever needs it earlier makes it, or waits.
    /// </summary>
    public static void Prepare()
    {
        Run(() => _ = ContentDatabases.All.Count());
        Run(() => new Templates().AddFrom(Assembly.GetExecutingAssembly()));
        Run(() => RuntimeHelpers.RunClassConstructor(typeof(HumanGraph).TypeHandle));
        Run(() => RuntimeHelpers.RunClassConstructor(typeof(Texts).TypeHandle));
        // Which of them travel between players is searched for later, but finding a type for the first time is what takes long.
        Run(() => typeof(GlobalContext).Assembly.GetTypes());

        // A fault shows again, and is told, where the thing is used.
        static void Run(Action make) => Task.Run(make).ContinueWith(static task => _ = task.Exception, TaskScheduler.Default);
    }

    private static void NameLayers(Layers layers)
    {
        layers.Name(NetworkPlayer.SpiritLayer, "Spirits");
        layers.Name(8, "Building");
        layers.Name(9, "Terrain");
        // What is large and firm enough to stand on and to look round: rocks, wells, piers, fallen giants.
        layers.Name(10, "Scenery");
        // Walls that nobody sees, around the lessons.
        layers.Name(11, "Border");
        layers.Name(PreviewLayer, "Preview");
    }
}
