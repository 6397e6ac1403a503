namespace Drelan.Engine;

/// <summary>The names of the 32 layers that an object can be on. Asking for an unknown name is harmless: no layer has it.</summary>
public sealed class Layers
{
    public const int Count = 32;

    private readonly string?[] names = new string?[Count];

    public Layers()
    {
        names[0] = "Default";
        names[1] = "Interface";
    }

    public void Name(int layer, string name) => names[layer] = name;

    /// <summary>The layer of that name, or -1.</summary>
    public int Find(string name) => Array.IndexOf(names, name);

    public string NameOf(int layer) => layer is >= 0 and < Count ? names[layer] ?? "" : "";

    /// <summary>A mask of the layers with these names; unknown names add nothing.</summary>
    public int Mask(params ReadOnlySpan<string> layerNames)
    {
        var mask = 0;
        foreach (var name in layerNames)
            if (Find(name) is >= 0 and var layer)
                mask |= 1 << layer;
        return mask;
    }
}
