namespace Drelan.Engine;

/// <summary>Which layers collide with each other. All do at first.</summary>
internal sealed class LayerRules
{
    private readonly int[] masks = new int[Layers.Count];

    public LayerRules() => Array.Fill(masks, -1);

    public bool this[int layer, int other]
    {
        get => (masks[layer] >> other & 1) != 0;
        set
        {
            Set(layer, other, value);
            Set(other, layer, value);
        }
    }

    public bool Touch(Collider one, Collider other) => this[one.SceneObject.Layer, other.SceneObject.Layer];

    private void Set(int layer, int other, bool touching) =>
        masks[layer] = touching ? masks[layer] | 1 << other : masks[layer] & ~(1 << other);
}
