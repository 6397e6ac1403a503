namespace Drelan.Engine;

/// <summary>Fades and shifts an element with everything below it. Can also hide them from pointers while they stay active.</summary>
public sealed class Group : Component
{
    private float alpha = 1;
    private float lift;

    /// <summary>Opacity from 0 to 1. At 0, nothing is drawn.</summary>
    public float Alpha
    {
        get => alpha;
        set => Show(ref alpha, value);
    }

    /// <summary>How far above its place the element is drawn, in canvas units. Pointers still find it at its place.</summary>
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
