namespace Drelan.Kesh.Content.Land;

/// <summary>Makes ready what shows the finished tile.</summary>
public sealed class DressStage(IReadOnlyList<TreeLook> looks) : LandStage
{
    public override bool IsSeeded => false;

    public override void Run(TileWork tile) => tile.Leave(new LandDressing(tile, looks));
}
