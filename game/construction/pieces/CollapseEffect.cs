using System.Numerics;

namespace Drelan.Kesh.Mission.Building;

/// <summary>
/// Shows a collapsing house: the pieces nearest to the one that was taken down fall first. In the game's state, all of them are gone at
/// once.
/// </summary>
/// <param name="home">Parent of the falling pieces.</param>
internal sealed class CollapseEffect(SceneObject home)
{
    /// <summary>Seconds that a collapse takes to spread by a metre.</summary>
    private const float SecondsPerMetre = 0.07f;

    /// <summary>Most pieces that are shown falling at once; dust hides the others.</summary>
    private const int MaxFalling = 80;

    private const float GroundSearch = 50;

    private readonly List<(Vector3 Place, Quaternion Turn, Part[] Parts)> gone = [];

    /// <summary>Adds a piece that is about to be destroyed.</summary>
    public void Add(SceneObject piece)
    {
        if (gone.Count < MaxFalling)
            gone.Add((piece.Transform.Position, piece.Transform.Rotation, [
                .. piece.AllBelow<MeshRenderer>().Select(shown =>
                    new Part(shown.Mesh!, shown.Transform.Position, shown.Transform.Rotation)),
            ]));
    }

    /// <summary>Called once a frame: lets the collected pieces fall, except the first one, which was taken down on purpose.</summary>
    public void Fall()
    {
        for (var i = 1; i < gone.Count; i++)
            Fall(gone[i].Place, gone[i].Turn, gone[i].Parts, Vector3.Distance(gone[0].Place, gone[i].Place) * SecondsPerMetre);
        gone.Clear();
    }

    private void Fall(Vector3 place, Quaternion turn, Part[] parts, float wait)
    {
        var engine = home.Engine;
        var ground = engine.Physics.Raycast(place, -Vector3.UnitY, out var hit, GroundSearch, engine.Layers.Mask(GameLayers.Terrain))
            ? hit.Point.Y
            : place.Y;
        var wreck = new SceneObject("Wreck");
        wreck.Transform.SetPose(place, turn);
        foreach (var part in parts)
        {
            var shown = new SceneObject("Part");
            shown.Transform.SetPose(part.Place, part.Turn);
            shown.Add<MeshRenderer>(made => made.Mesh = part.Mesh);
            shown.SetParent(wreck);
        }
        wreck.Add<Wreck>(made => (made.Wait, made.Ground) = (wait, ground));
        wreck.SetParent(home);
    }

    private readonly record struct Part(Mesh Mesh, Vector3 Place, Quaternion Turn);
}
