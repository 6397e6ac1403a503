namespace Drelan.Engine;

/// <summary>Fades an element and all below it together, and can take it from the pointers' reach while its objects stay active.</summary>
public sealed class Group : Component
{
    private float alpha = 1;

    /// <summary>0 is not drawn at all.</summary>
    public float Alpha
    {
        get => alpha;
        set
        {
            if (alpha == value)
                return;
            alpha = value;
            Engine.Module<UserInterface>().Redraw();
        }
    }

    public bool IsHit { get; set; } = true;
}
