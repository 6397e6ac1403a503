namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>Layers, states, tags and parameters of the avatar's animator.</summary>
internal static class AvatarAnimation
{
    public const int BaseLayer = 0;
    public const int AttackLayer = 1;
    public const int ShieldLayer = 2;

    /// <summary>Seconds for the blend to the clips of another weapon, tool or emote.</summary>
    public const float ClipFade = 0.2f;

    public const string CollectTag = "Collect";
    public const string DashTag = "IsDash";
    public const string EmoteState = "Emote";
    public const string SleepTag = "Sleep";

    /// <summary>The state of the attack layer while the avatar doesn't attack.</summary>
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

    /// <summary>The animator states for the three attacks of a combo, on the attack layer.</summary>
    public static readonly int[] Attacks =
        [AnimatorGraph.Id("TopBody.Attack.Attack0"), AnimatorGraph.Id("TopBody.Attack.Attack1"),
            AnimatorGraph.Id("TopBody.Attack.Attack2")];

    public static readonly string[] Gaps = ["Gap0", "Gap1", "Gap2"];

    /// <summary>The parameters for poses with a pet: stroking, picking up and feeding it, each for dogs and then for cats.</summary>
    public static readonly int[] PetPoses =
    [
        AnimatorGraph.Id("PetCloseInteractDog"), AnimatorGraph.Id("PetCloseInteractCat"), AnimatorGraph.Id("PetPickupDog"),
        AnimatorGraph.Id("PetPickupCat"), AnimatorGraph.Id("PetFeedDog"), AnimatorGraph.Id("PetFeedCat"),
    ];

    private static readonly int[] switches =
        [Dash, Attack, AttackWaiting, FightState, Block, Collect, Sleep, Die, .. PetPoses];

    /// <summary>Resets every parameter that starts or holds an action, such as an attack, sleep or a pose.</summary>
    public static void ResetSwitches(Animator animator)
    {
        foreach (var parameter in switches)
            animator.SetBool(parameter, false);
    }
}
