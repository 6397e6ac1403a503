namespace Drelan.Kesh.Mission.Pets;

public enum PetState
{
    Idle = 0,
    Run = 1,

    /// <summary>The pet is on its way to a player who has called it.</summary>
    MoveToPlayerHands = 2,
    Joy = 3,

    /// <summary>A player strokes the pet.</summary>
    Pet = 4,
    PickedUp = 5,

    /// <summary>The pet's owner is fighting.</summary>
    Aggressive = 6,

    /// <summary>The pet's owner is dead.</summary>
    Crying = 7,
    Eating = 8,
    Drinking = 9,
}

/// <summary>The parameters of the pets' animators.</summary>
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

/// <summary>The player's pet, as it is saved.</summary>
public sealed class PetsState
{
    /// <summary>Tag of the pet that follows the player, or null.</summary>
    public string? currentPet;
}
