using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.Craft;

/// <summary>Gives a new world what nobody can do without, as soon as there is ground for it. The host does it, once.</summary>
[Singleton]
[PostResolveDependency(typeof(IWorkbenchCraftManager), typeof(ITerrainManager))]
public sealed class FirstWorkplaces : Component, IPostResolved
{
    [Inject] private readonly IWorkbenchCraftManager workbenchCraftManager = null!;
    [Inject] private readonly ITerrainManager terrainManager = null!;

    private bool isStarted;

    /// <summary>The buildings and where they stand, of which the height is found out, and which way they look.</summary>
    public IReadOnlyList<(string Building, Vector3 Place, float Yaw)> Places { get; set; } = [];

    public void PostResolved() => isStarted = true;

    protected override void OnUpdate()
    {
        if (!isStarted || !Engine.Rooms.InRoom)
            return;
        if (Engine.Rooms.IsMaster && workbenchCraftManager.GetWorkbenchInstances().Count == 0)
        {
            if (!Places.All(place => terrainManager.TryGetPointOnTerrain(place.Place, out _)))
                return;
            foreach (var (building, place, yaw) in Places)
                if (terrainManager.TryGetPointOnTerrain(place, out var ground))
                    workbenchCraftManager.NewWorkbench(building, ground, Maths.Yaw(yaw));
        }
        Enabled = false;
    }
}
