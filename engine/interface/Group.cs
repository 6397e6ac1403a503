namespace Drelan.Engine;

/// <summary>Fades and shifts an element and all below it together, and can take it from the pointers' reach while its objects stay active.</summary>
public sealed class Group : Component
{
    private float alpha = 1;
    private float lift;

    /// <summary>0 is not drawn at all.</summary>
    public float Alpha
    {
        get => alpha;
        set => Show(ref alpha, value);
    }

    /// <summary>How far above its place it is drawn, in canvas units. Pointers meet it where it belongs.</summary>
    public float Lift
    {
        get => lift;
        set => Show(ref lift, value);
    }

    public bool IsHit { get; set; } = true;

    private void Show(ref float field, float value)
    {
        if (field == value)
            return;
        field = value;
        Engine.Module<UserInterface>().Redraw();
    }
}
