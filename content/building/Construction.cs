using Drelan.Kesh.Content.Effects;
using Drelan.Kesh.Content.Meshes;
using Drelan.Kesh.Content.Quests;
using Drelan.Kesh.Mission.Building;

namespace Drelan.Kesh.Content.Building;

/// <summary>How the services of building are set up in the game.</summary>
public static class Construction
{
    private static readonly Mesh anchor = new(mesh => mesh.Ball(default, 0.16f, 1, Palette.Linen), 72);

    /// <summary>Adds them to a scene's object.</summary>
    public static ObjectBuilder Builders(this ObjectBuilder beans)
    {
        // The menu shows dozens at once.
        Task.Run(Buildings.TakePictures).ContinueWith(static task => _ = task.Exception, TaskScheduler.Default);
        return beans.With<BuildingsSolver>().With<BuildingDust>().With<BuildingManager>(buildings =>
        {
            buildings.DefaultBuildingsSchemes = QuestLine.KnownPlans;
            buildings.AnchorMesh = anchor;
        });
    }
}
