namespace Drelan.Engine;

/// <summary>
/// One step of generating a tile. Stages run on several threads at once, so they must not keep any state between runs. A tile may only
/// depend on the seed, the variables and its place.
/// </summary>
public abstract class LandStage
{
    /// <summary>The seed of the world, set before the first tile is made.</summary>
    public int Seed { get; set; }

    /// <summary>Whether the stage depends on <see cref="Seed"/>. If false, its results are the same in every world.</summary>
    public virtual bool IsSeeded => true;

    public abstract void Run(TileWork tile);
}

/// <summary>Describes how tiles are generated: the stages in their order, and variables that the game can set.</summary>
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

    /// <summary>The templates that <see cref="TreeInstance.Prototype"/> refers to.</summary>
    public IReadOnlyList<Template> Prototypes { get; init; } = [];

    /// <summary>All variables with their values. The initial ones also decide which names exist.</summary>
    public IReadOnlyDictionary<string, object> Variables
    {
        get => variables;
        init => variables = new(value);
    }

    /// <summary>Sets a variable for all tiles that are requested from now on. Unknown names are ignored.</summary>
    public void Set(string name, object value)
    {
        if (variables.ContainsKey(name))
            variables[name] = value;
    }
}
