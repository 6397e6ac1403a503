namespace Drelan.Engine;

/// <summary>
/// The names of the 32 layers that an object can be on. The engine names two of them, the game names its own before it builds objects.
/// </summary>
public sealed class Layers
{
    public const int Count = 32;

    /// <summary>The layer of all objects that nobody has put on another one.</summary>
    public const string Default = "Default";

    /// <summary>Signs that are no part of the world, such as arrows above a goal.</summary>
    public const string Interface = "Interface";

    private readonly string?[] names = new string?[Count];

    public Layers()
    {
        Name(0, Default);
        Name(1, Interface);
    }

    public void Name(int layer, string name) => names[layer] = name;

    /// <summary>Returns the number of the layer with this name.</summary>
    /// <exception cref="ArgumentException">No layer has this name.</exception>
    public int Find(string name) => Array.IndexOf(names, name) is >= 0 and var layer ? layer
        : throw new ArgumentException(
            $"There is no layer \"{name}\". The layers are: {string.Join(", ", names.OfType<string>())}.", nameof(name));

    /// <summary>Returns a mask of the layers with these names.</summary>
    /// <exception cref="ArgumentException">No layer has one of these names.</exception>
    public int Mask(params ReadOnlySpan<string> layerNames)
    {
        var mask = 0;
        foreach (var name in layerNames)
            mask |= 1 << Find(name);
        return mask;
    }
}
