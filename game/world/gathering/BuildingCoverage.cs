using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Craft;

namespace Drelan.Kesh.Mission.Sources;

/// <summary>
/// Finds out which plants are covered by buildings. A covered plant is hidden but not removed, and is shown again when the building is
/// gone.
/// </summary>
/// <param name="changed">Called with the area in which something was built or removed, or plants have moved with the ground.</param>
internal sealed class BuildingCoverage(Action<LandRect> changed) : ISubBean, IPostInject
{
    /// <summary>
    /// Buildings that begin at most this high above the ground cover all that grows below them. Higher ones cover only plants that are tall
    /// enough to reach them, so that players can still gather mushrooms under a stair. In metres.
    /// </summary>
    private const float LowGap = 0.6f;

    /// <summary>Buildings that begin higher than this above the ground cover nothing, not even trees. In metres.</summary>
    private const float HighGap = 1.7f;

    /// <summary>The width of a small plant, in metres.</summary>
    private const float PlantWidth = 0.3f;

    /// <summary>The greatest distance from the middle of a building to its corners, in metres.</summary>
    private const float MaxRadius = 3;

    private const float Cell = 2;

    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly IWorkbenchCraftManager workbenchCraftManager = null!;
    [Inject] private readonly IBoxManager boxManager = null!;

    private readonly GameEngine engine = GameEngine.Current;
    private readonly List<Collider> found = [];

    /// <summary>Squares of the ground with a building above them, at any height. Plants in all other squares are free.</summary>
    private readonly HashSet<(int X, int Z)> cells = [];

    /// <summary>
    /// The places of all campfires, workbenches, chests and tombs by id. Other services than the building manager keep these, and their
    /// events do not tell the place of what is gone.
    /// </summary>
    private readonly Dictionary<string, Vector3> others = [];

    private (Vector3 Low, Vector3 High)? touched;
    private long toldIn;

    public void PostInject()
    {
        buildingManager.AddListener<OnBuildEvent>(told => Touch(told.Position), EventContextType.Scene);
        workbenchCraftManager.AddListener<OnWorkbenchEvent>(
            told => Note(told.Guid, workbenchCraftManager.GetWorkbenchInstance(told.Guid)?.position), EventContextType.Scene);
        boxManager.AddListener<OnBoxEvent>(
            told => Note(told.Id, told.Box?.IsVisible() == true ? told.Box.position : null), EventContextType.Scene);
        foreach (var workbench in workbenchCraftManager.GetWorkbenchInstances())
            Note(workbench.guid, workbench.position);
        foreach (var box in boxManager.GetBuiltBoxes().Where(box => box.IsVisible()))
            Note(box.id, box.position);
    }

    /// <summary>Includes a place in the next report, as a building or a plant there has changed.</summary>
    public void Touch(Vector3 place)
    {
        var (low, high) = touched ?? (place, place);
        (touched, toldIn) = ((Vector3.Min(low, place), Vector3.Max(high, place)), engine.Clock.Frame);
    }

    /// <summary>Reports the areas in which something has changed. Must be called once a frame.</summary>
    public void Update()
    {
        // Wait for the next frame: the physics still finds a removed building until the end of its last frame.
        if (touched is not { } area || engine.Clock.Frame <= toldIn)
            return;
        touched = null;
        changed(new(area.Low.X - MaxRadius, area.Low.Z - MaxRadius, area.High.X - area.Low.X + 2 * MaxRadius,
            area.High.Z - area.Low.Z + 2 * MaxRadius));
    }

    /// <summary>Finds the buildings in an area. Must be called before <see cref="Covers"/>.</summary>
    public void Survey(LandRect area)
    {
        cells.Clear();
        Feel(new(area.X + area.Width / 2, LandTerrain.SizeY / 2, area.Z + area.Depth / 2),
            new(area.Width, 2 * LandTerrain.SizeY, area.Depth));
        foreach (var collider in found)
            for (var x = CellOf(collider.Bounds.Lowest.X - PlantWidth); x <= CellOf(collider.Bounds.Highest.X + PlantWidth); x++)
                for (var z = CellOf(collider.Bounds.Lowest.Z - PlantWidth); z <= CellOf(collider.Bounds.Highest.Z + PlantWidth); z++)
                    cells.Add((x, z));
    }

    /// <summary>Whether a building covers a plant.</summary>
    /// <param name="place">Where the plant stands. Must be in the area that was surveyed last.</param>
    /// <param name="height">Height of the plant, in metres.</param>
    public bool Covers(Vector3 place, float height)
    {
        if (!cells.Contains((CellOf(place.X), CellOf(place.Z))))
            return false;
        var gap = Math.Clamp(height, LowGap, HighGap);
        Feel(place + Vector3.UnitY * (gap / 2), new(PlantWidth, gap, PlantWidth));
        return found.Exists(static collider => collider.SceneObject.GetAbove<AnchoredBuilding>() is { IsPreview: false });
    }

    /// <param name="place">Where the thing stands now; null if it is gone.</param>
    private void Note(string id, Vector3? place)
    {
        Vector3? before = others.TryGetValue(id, out var known) ? known : null;
        if (place == before)
            return;
        if (before is { } left)
            Touch(left);
        if (place is { } taken)
            Touch(others[id] = taken);
        else
            others.Remove(id);
    }

    private void Feel(Vector3 middle, Vector3 size) =>
        engine.Physics.OverlapBox(middle, size, Quaternion.Identity, found, engine.Layers.Mask(GameLayers.Building));

    private static int CellOf(float along) => (int)MathF.Floor(along / Cell);
}
