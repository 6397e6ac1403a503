using System.Reflection;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Content;

/// <summary>All that is authored for the game.</summary>
public static class GameContent
{
    /// <summary>The scene the game begins with.</summary>
    public const string FirstScene = "BootScene";

    /// <summary>Makes the scenes, templates and typefaces known to a game.</summary>
    public static void AddTo(GameEngine engine)
    {
        Fonts.Install(engine);
        engine.Scenes.AddFrom(Assembly.GetExecutingAssembly());
        engine.Templates.AddFrom(Assembly.GetExecutingAssembly());
        NameLayers(engine.Layers);
    }

    private static void NameLayers(Layers layers)
    {
        layers.Name(NetworkPlayer.SpiritLayer, "Spirits");
        layers.Name(8, "Terrain");
        layers.Name(9, "Buildings");
    }
}
