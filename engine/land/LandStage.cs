namespace Drelan.Engine;

/// <summary>
/// One step of making a tile. It runs on worker threads, several tiles at once, so it keeps nothing from one run to the next;
/// what a tile looks like may depend on seeds, variables and the tile's place alone.
/// </summary>
public abstract class LandStage
{
    /// <summary>The seed of the world, set before the first tile is made.</summary>
    public int Seed { get; set; }

    /// <summary>False for a stage whose outcome is the same in every world.</summary>
    public virtual bool IsSeeded => true;

    public abstract void Run(TileWork tile);
}

/// <summary>How tiles are made: stages in order, and the variables that the game may set from outside.</summary>
public sealed class LandGraph
{
    private readonly Dictionary<string, object> variables = [];

    /// <summary>Metres along a tile's side.</summary>
    public float TileSize { get; init; } = 192;

    /// <summary>Height samples along a side, both edges included.</summary>
    public int Samples { get; init; } = 193;

    /// <summary>Biome samples along a side, both edges included.</summary>
    public int BiomeSamples { get; init; } = 97;

    public IReadOnlyList<LandStage> Stages { get; init; } = [];

    /// <summary>What the tiles' tree instances are made of, by their prototype index.</summary>
    public IReadOnlyList<Template> Prototypes { get; init; } = [];

    /// <summary>Names the variables with their first values.</summary>
    public IReadOnlyDictionary<string, object> Variables
    {
        get => variables;
        init => variables = new(value);
    }

    /// <summary>Sets a variable for the tiles made from now on. One that the graph does not have is ignored.</summary>
    public void Set(string name, object value)
    {
        if (variables.ContainsKey(name))
            variables[name] = value;
    }
}
