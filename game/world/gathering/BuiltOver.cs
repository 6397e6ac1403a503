using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.Building;

namespace Drelan.Kesh.Mission.Sources;

/// <summary>
/// Knows where something is built on the ground. What grows there is hidden, not gone: it is seen again when the building is gone.
/// </summary>
/// <param name="changed">Told of ground on which something was put up or taken down.</param>
internal sealed class BuiltOver(Action<LandRect> changed) : ISubBean, IPostInject
{
    /// <summary>Metres above the ground: what hangs higher lets things grow below it.</summary>
    private const float Headroom = 0.6f;

    /// <summary>Metres that a small plant takes.</summary>
    private const float Width = 0.3f;

    /// <summary>Metres from the middle of a building to its farthest corner.</summary>
    private const float Reach = 3;

    private const float Cell = 2;

    [Inject] private readonly IBuildingManager buildingManager = null!;

    private readonly GameEngine engine = GameEngine.Current;
    private readonly List<Collider> found = [];

    /// <summary>Squares of the ground over which something is built, however high.</summary>
    private readonly HashSet<(int X, int Z)> cells = [];

    private (Vector3 Low, Vector3 High)? touched;
    private long toldIn;

    public void PostInject() => buildingManager.AddListener<OnBuildEvent>(told =>
    {
        var (low, high) = touched ?? (told.Position, told.Position);
        (touched, toldIn) = ((Vector3.Min(low, told.Position), Vector3.Max(high, told.Position)), engine.Clock.Frame);
    }, EventContextType.Scene);

    /// <summary>Once a frame.</summary>
    public void Update()
    {
        // What has gone can still be felt until the end of its last frame.
        if (touched is not { } area || engine.Clock.Frame <= toldIn)
            return;
        touched = null;
        changed(new(area.Low.X - Reach, area.Low.Z - Reach, area.High.X - area.Low.X + 2 * Reach, area.High.Z - area.Low.Z + 2 * Reach));
    }

    /// <summary>Gets ready to answer for all places of an area.</summary>
    public void Survey(LandRect area)
    {
        cells.Clear();
        Feel(new(area.X + area.Width / 2, LandTerrain.SizeY / 2, area.Z + area.Depth / 2), new(area.Width, 2 * LandTerrain.SizeY, area.Depth));
        foreach (var collider in found)
            for (var x = CellOf(collider.Bounds.Lowest.X - Width); x <= CellOf(collider.Bounds.Highest.X + Width); x++)
                for (var z = CellOf(collider.Bounds.Lowest.Z - Width); z <= CellOf(collider.Bounds.Highest.Z + Width); z++)
                    cells.Add((x, z));
    }

    /// <summary>Whether something stands on a place of the area that was surveyed last.</summary>
    public bool Covers(Vector3 place)
    {
        if (!cells.Contains((CellOf(place.X), CellOf(place.Z))))
            return false;
        Feel(place + Vector3.UnitY * (Headroom / 2), new(Width, Headroom, Width));
        return found.Exists(static collider => collider.SceneObject.GetAbove<AnchoredBuilding>() is { IsPreview: false });
    }

    private void Feel(Vector3 middle, Vector3 size) =>
        engine.Physics.OverlapBox(middle, size, Quaternion.Identity, found, engine.Layers.Mask("Building"));

    private static int CellOf(float along) => (int)MathF.Floor(along / Cell);
}
