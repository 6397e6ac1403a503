namespace Drelan.Engine;

/// <summary>The data of a tile that is being generated. All stages of a tile run one after the other on the same thread.</summary>
public sealed class TileWork
{
    /// <summary>Expected height samples for each tree instance, grass included. Only sets how much memory is reserved.</summary>
    private const int SamplesPerTree = 5;

    private readonly Dictionary<Type, object> notes = [];
    private readonly IReadOnlyDictionary<string, object> variables;

    internal TileWork(LandGraph graph, TileCoord coord) : this(graph, coord, new Dictionary<string, object>(graph.Variables)) { }

    /// <param name="variables">The graph's variables at the time when the tile was requested.</param>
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
    /// Heights one sample beyond each side, so that the light on the ground has no seams between tiles. In the order left, right, near,
    /// far, each along the whole side.
    /// </summary>
    public float[][] Rim { get; }

    /// <summary>Ground colour of each height sample: red in the lowest byte, green, blue; the highest says how well grass grows.</summary>
    public uint[] Colors { get; }

    /// <summary>A mask for each biome layer, 1 where the layer lies. The first layer is the ground below all others.</summary>
    public List<float[]> BiomeMasks { get; } = [];

    public List<TreeInstance> Trees { get; }

    public List<PlacedObject> Objects { get; } = [];

    public T Variable<T>(string name) => (T)variables[name];

    /// <summary>Stores a result for later stages, which read it with <see cref="GetResult{T}"/>. There is one for each type.</summary>
    public void SetResult<T>(T note) where T : class => notes[typeof(T)] = note;

    public T GetResult<T>() where T : class => (T)notes[typeof(T)];

    /// <summary>Returns the height of the ground at a place in the world, as players see it and walk on it.</summary>
    public float HeightAt(float x, float z) => HeightGrid.At(Heights, Graph.Samples, (x - Rect.X) / Rect.Width, (z - Rect.Z) / Rect.Depth);
}
