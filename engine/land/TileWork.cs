namespace Drelan.Engine;

/// <summary>A tile in the making, handed from stage to stage on one worker thread.</summary>
public sealed class TileWork
{
    /// <summary>So many samples bear one thing, grass included, on usual ground.</summary>
    private const int SamplesPerTree = 5;

    private readonly Dictionary<Type, object> notes = [];
    private readonly IReadOnlyDictionary<string, object> variables;

    internal TileWork(LandGraph graph, TileCoord coord) : this(graph, coord, new Dictionary<string, object>(graph.Variables)) { }

    /// <param name="variables">The graph's as they were when the tile was asked for.</param>
    internal TileWork(LandGraph graph, TileCoord coord, IReadOnlyDictionary<string, object> variables)
    {
        Graph = graph;
        Coord = coord;
        this.variables = variables;
        Rect = LandRect.OfTile(coord, graph.TileSize);
        Heights = new float[graph.Samples * graph.Samples];
        Colors = new uint[Heights.Length];
        Trees = new(Heights.Length / SamplesPerTree);
        Rim = [new float[graph.Samples], new float[graph.Samples], new float[graph.Samples], new float[graph.Samples]];
    }

    public LandGraph Graph { get; }

    public TileCoord Coord { get; }

    public LandRect Rect { get; }

    /// <summary>Metres above the world's zero, row by row from the tile's least z.</summary>
    public float[] Heights { get; }

    /// <summary>
    /// Heights one sample beyond each side, so that the light on the ground has no seams: left, right, near and far, each along
    /// its whole side.
    /// </summary>
    public float[][] Rim { get; }

    /// <summary>Ground colour of each height sample: red in the lowest byte, then green and blue; the highest tells how well grass grows.</summary>
    public uint[] Colors { get; }

    /// <summary>One mask a biome layer, 1 where the layer lies. The first is the ground of all others.</summary>
    public List<float[]> BiomeMasks { get; } = [];

    public List<TreeInstance> Trees { get; }

    public List<PlacedObject> Objects { get; } = [];

    public T Variable<T>(string name) => (T)variables[name];

    /// <summary>What one stage leaves for those after it.</summary>
    public void Leave<T>(T note) where T : class => notes[typeof(T)] = note;

    public T Take<T>() where T : class => (T)notes[typeof(T)];

    /// <summary>Height of the ground, as drawn and walked on.</summary>
    public float HeightAt(float x, float z) => HeightGrid.At(Heights, Graph.Samples, (x - Rect.X) / Rect.Width, (z - Rect.Z) / Rect.Depth);
}
