using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Content.Effects;
using Drelan.Kesh.Content.Meshes;
using Drelan.Kesh.Content.Quests;
using Drelan.Kesh.Content.Screens;
using Drelan.Kesh.Mission.Building;

namespace Drelan.Kesh.Content.Building;

/// <summary>Sets up the services for building.</summary>
public static class Construction
{
    private static readonly Mesh anchor = new(mesh => mesh.Ball(default, 0.22f, 1, Palette.Linen), 72);

    /// <summary>Adds the services for building to an object of the scene.</summary>
    public static ObjectBuilder Builders(this ObjectBuilder beans)
    {
        // Draw the icons ahead, because the build menu shows dozens of them at once.
        Task.Run(Buildings.TakePictures).ContinueWith(static task => _ = task.Exception, TaskScheduler.Default);
        return beans.With<BuildingsSolver>().With<BuildingDust>().With<BuildingManager>(buildings =>
        {
            buildings.DefaultBuildingsSchemes = QuestLine.KnownPlans;
            buildings.AnchorMesh = anchor;
            // Fainter marks are lost among flowers, and at night.
            (buildings.DefaultAnchorOpacity, buildings.SelectedAnchorOpacity) = (0.75f, 1);
            // As on recipes: the scroll lies behind the picture, and the sign in its corner.
            var scroll = Icons.Get("scroll-unfurled");
            buildings.RecipeLook = (scroll, scroll, Icons.Get(ControlIcons.Building));
        });
    }
}
