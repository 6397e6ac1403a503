namespace Drelan.Engine;

/// <summary>The visible <see cref="MeshRenderer"/>s, sorted by mesh.</summary>
internal sealed class PieceStore
{
    private readonly Dictionary<Mesh, List<MeshRenderer>> byMesh = [];

    public Dictionary<Mesh, List<MeshRenderer>> ByMesh => byMesh;

    public void Add(MeshRenderer piece)
    {
        if (piece.Mesh is not { } mesh)
            return;
        if (!byMesh.TryGetValue(mesh, out var pieces))
            byMesh[mesh] = pieces = [];
        piece.Slot = pieces.Count;
        pieces.Add(piece);
    }

    public void Remove(MeshRenderer piece)
    {
        if (piece.Slot < 0 || piece.Mesh is not { } mesh)
            return;
        // The last one takes the free place, so that thousands can go without moving the rest.
        var pieces = byMesh[mesh];
        var last = pieces[^1];
        pieces[piece.Slot] = last;
        last.Slot = piece.Slot;
        pieces.RemoveAt(pieces.Count - 1);
        piece.Slot = -1;
    }
}
