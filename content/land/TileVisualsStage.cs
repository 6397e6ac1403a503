namespace Drelan.Kesh.Content.Land;

/// <summary>Prepares the objects that show a finished tile.</summary>
public sealed class TileVisualsStage(IReadOnlyList<TreeLook> looks) : LandStage
{
    public override bool IsSeeded => false;

    public override void Run(TileWork tile) => tile.SetResult(new TileVisuals(tile, looks));
}
