using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Common;

/// <summary>
/// The names of the game's layers. The engine has two more: <see cref="Layers.Default"/> and <see cref="Layers.Interface"/>.
/// </summary>
public static class GameLayers
{
    /// <summary>The avatars of dead players.</summary>
    public const string Spirits = "Spirits";

    public const string Building = "Building";

    public const string Terrain = "Terrain";

    /// <summary>Large, firm things that figures can stand on and have to walk around: rocks, wells, piers, fallen trees.</summary>
    public const string Scenery = "Scenery";

    /// <summary>Invisible walls around the area of the lessons.</summary>
    public const string Border = "Border";

    /// <summary>Previews of things that could stand somewhere. They collide with nothing.</summary>
    public const string Preview = "Preview";

    /// <summary>Bosses, and things that stop players but not bosses. These don't collide with each other.</summary>
    public const string Bosses = "Bosses";

    /// <summary>Things that the camera may not enter, but that stop nobody. They collide with nothing.</summary>
    public const string CameraObstacles = "CameraObstacles";

    /// <summary>
    /// The layers that figures can stand on. Avatars are on another layer, so that nobody takes his own figure for the ground.
    /// </summary>
    public static readonly IReadOnlyList<string> Ground = [Terrain, Building, Scenery];

    /// <summary>Gives the layers their names. Without this, an engine does not know them.</summary>
    public static void AddTo(Layers layers)
    {
        layers.Name(NetworkPlayer.SpiritLayer, Spirits);
        layers.Name(8, Building);
        layers.Name(9, Terrain);
        layers.Name(10, Scenery);
        layers.Name(11, Border);
        layers.Name(12, Preview);
        layers.Name(13, Bosses);
        layers.Name(14, CameraObstacles);
    }
}
