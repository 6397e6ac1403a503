using System.Numerics;

namespace Drelan.Kesh.Global.Tutorial;

/// <summary>How one kind of pointer looks. All are drawn by the same parts.</summary>
public sealed record TutorialPointer(TutorialPointerType PointerType)
{
    /// <summary>A frame beats around the target.</summary>
    public bool HasFrame { get; init; } = true;

    /// <summary>All but the target is dark, and out of reach for pointers.</summary>
    public bool HasCover { get; init; } = true;

    /// <summary>The words keep away from the target: what stands beside it wants to be read.</summary>
    public bool IsAside { get; init; }

    /// <summary>Where the words stand when nothing is framed or they keep away, as a share of the screen.</summary>
    public Vector2 Place { get; init; } = new(0.5f, 0.8f);
}
