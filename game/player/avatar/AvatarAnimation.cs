namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>The names by which the avatar's animator is driven.</summary>
internal static class AvatarAnimation
{
    public const int BaseLayer = 0;
    public const int AttackLayer = 1;
    public const int ShieldLayer = 2;

    public const string CollectTag = "Collect";
    public const string DashTag = "IsDash";
    public const string EmoteState = "Emote";
    public const string SleepTag = "Sleep";

    /// <summary>On the attack layer, while no blow is struck.</summary>
    public const string RestState = "Rest";

    public static readonly int Forward = AnimatorGraph.Id("Forward");
    public static readonly int Dash = AnimatorGraph.Id("Dash");
    public static readonly int InAir = AnimatorGraph.Id("InAir");
    public static readonly int Die = AnimatorGraph.Id("Die");
    public static readonly int Attack = AnimatorGraph.Id("Attack");
    public static readonly int AttackSpeed = AnimatorGraph.Id("AttackSpeed");
    public static readonly int AttackWaiting = AnimatorGraph.Id("AttackWaiting");
    public static readonly int FightState = AnimatorGraph.Id("FightState");
    public static readonly int Block = AnimatorGraph.Id("Block");
    public static readonly int Collect = AnimatorGraph.Id("Collect");
    public static readonly int Sleep = AnimatorGraph.Id("Sleep");

    /// <summary>The three blows of a combo on the attack layer.</summary>
    public static readonly int[] Attacks =
        [AnimatorGraph.Id("TopBody.Attack.Attack0"), AnimatorGraph.Id("TopBody.Attack.Attack1"), AnimatorGraph.Id("TopBody.Attack.Attack2")];

    public static readonly string[] Gaps = ["Gap0", "Gap1", "Gap2"];

    /// <summary>Poses with a pet: one for dogs and one for cats each.</summary>
    public static readonly int[] PetPoses =
    [
        AnimatorGraph.Id("PetCloseInteractDog"), AnimatorGraph.Id("PetCloseInteractCat"), AnimatorGraph.Id("PetPickupDog"),
        AnimatorGraph.Id("PetPickupCat"), AnimatorGraph.Id("PetFeedDog"), AnimatorGraph.Id("PetFeedCat"),
    ];

    private static readonly int[] switches =
        [Dash, Attack, AttackWaiting, FightState, Block, Collect, Sleep, Die, .. PetPoses];

    /// <summary>Takes back every bool and trigger.</summary>
    public static void ResetSwitches(Animator animator)
    {
        foreach (var parameter in switches)
            animator.SetBool(parameter, false);
    }
}
