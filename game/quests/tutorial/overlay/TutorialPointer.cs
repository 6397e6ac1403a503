using System.Numerics;

namespace Drelan.Kesh.Global.Tutorial;

/// <summary>The appearance of one type of pointer.</summary>
public sealed record TutorialPointer(TutorialPointerType PointerType)
{
    /// <summary>Whether a pulsing frame surrounds the target.</summary>
    public bool HasFrame { get; init; } = true;

    /// <summary>Whether everything except the target is dark, and can't be clicked.</summary>
    public bool HasCover { get; init; } = true;

    /// <summary>Whether the text keeps away from the target, because the player should read what is beside it.</summary>
    public bool IsAside { get; init; }

    /// <summary>Whether the text speaks of the world, and is hidden while a screen covers that.</summary>
    public bool IsInWorld { get; init; }

    /// <summary>Position of the text if there is no frame or the text keeps away, as a share of the screen.</summary>
    public Vector2 Place { get; init; } = new(0.5f, 0.8f);
}
