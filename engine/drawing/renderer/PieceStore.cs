namespace Drelan.Engine;

/// <summary>The visible <see cref="MeshRenderer"/>s, sorted by mesh.</summary>
internal sealed class PieceStore
{
    private readonly Dictionary<Mesh, PieceBatch> byMesh = [];

    public List<PieceBatch> Batches { get; } = [];

    public void Add(MeshRenderer piece)
    {
        if (piece.Mesh is not { } mesh)
            return;
        if (!byMesh.TryGetValue(mesh, out var batch))
            Batches.Add(byMesh[mesh] = batch = new(mesh));
        batch.Add(piece);
    }

    public void Remove(MeshRenderer piece)
    {
        if (piece.Slot >= 0)
            byMesh[piece.Mesh!].Remove(piece);
    }
}
