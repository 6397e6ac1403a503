namespace Drelan.Kesh.Mission.Pets;

public enum PetState
{
    Idle = 0,
    Run = 1,

    /// <summary>On its way to somebody who has called it.</summary>
    MoveToPlayerHands = 2,
    Joy = 3,

    /// <summary>Somebody strokes it.</summary>
    Pet = 4,
    PickedUp = 5,

    /// <summary>Its owner fights.</summary>
    Aggressive = 6,

    /// <summary>Its owner is dead.</summary>
    Crying = 7,
    Eating = 8,
    Drinking = 9,
}

/// <summary>What the animators of pets listen to.</summary>
public static class PetAnimations
{
    public static readonly int Move = AnimatorGraph.Id("Move");
    public static readonly int Aggressive = AnimatorGraph.Id("Aggressive");
    public static readonly int Drink = AnimatorGraph.Id("Drink");
    public static readonly int Eat = AnimatorGraph.Id("Eat");
    public static readonly int Joy = AnimatorGraph.Id("Joy");
    public static readonly int Crying = AnimatorGraph.Id("Crying");
    public static readonly int Sleep = AnimatorGraph.Id("Sleep");
}

/// <summary>Kept in the player's own preferences.</summary>
public sealed class PetsState
{
    /// <summary>Tag of the pet that is out; none for nobody.</summary>
    public string? currentPet;
}
