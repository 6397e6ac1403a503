namespace Drelan.Kesh.Content.Puppets;

/// <summary>
/// The animation states of all figures with a person's body: players and their models in menus, villagers, imps and the lord of the
/// pond. Each kind of game code sets only the parameters that it knows.
/// </summary>
public static class HumanGraph
{
    private static readonly string[] petPoses =
        ["PetCloseInteractDog", "PetCloseInteractCat", "PetPickupDog", "PetPickupCat", "PetFeedDog", "PetFeedCat"];

    private static readonly string[] villagePoses = ["Listening", "AtWork", "InVillage", "Waiting"];

    private static readonly string[] free = ["Idle", "FightIdle", .. villagePoses];

    public static readonly AnimatorGraph All = new AnimatorGraph(HumanClips.All)
        .Sets(
            HumanClips.SleepOnBack, HumanClips.SleepOnSide,
            ToolClips.ByHand, ToolClips.Axe, ToolClips.Pickaxe, ToolClips.Knife,
            WeaponClips.Fist, WeaponClips.Axe, WeaponClips.Blade, WeaponClips.Club, WeaponClips.Spear, WeaponClips.Bow,
            EmoteClips.Hi, EmoteClips.Yes, EmoteClips.No, EmoteClips.PointFinger, EmoteClips.Laugh, EmoteClips.Admiration,
            EmoteClips.Kick, EmoteClips.Talk, EmoteClips.GuitarPlaying, EmoteClips.HandRasing, EmoteClips.Regret, EmoteClips.Thinking,
            EmoteClips.Dance1, EmoteClips.Dance2, EmoteClips.Dance3, EmoteClips.Dance4, EmoteClips.Dance5,
            VillageWork.Woodman, VillageWork.Sharpener, VillageWork.Hunter, VillageWork.Bench, VillageWork.Cook,
            VillageClips.Talking, VillageClips.Warming, VillageClips.Seated,
            VillageClips.WithStaff, VillageClips.WithBow)
        .Floats("Forward", "Side", "idle")
        .Float("AttackSpeed", 1)
        .Bools("Dash", "InAir", "Attack", "AttackWaiting", "FightState", "Block", "Collect", "Sleep")
        .Bools(petPoses)
        .Bools(villagePoses)
        .Triggers("Die", "Emote")

        .Layer("Base")
        .State("Idle")
        .State("Move", amount: "Forward", side: "Side")
        .State("Dash", tag: "IsDash")
        .State("Leap", tag: "Air")
        .State("Air", tag: "Air")
        .State("Land")
        .State("Collect", tag: "Collect")
        .State("Sleep", tag: "Sleep")
        .State("Emote", tag: "Emote")
        .State("Greet")
        .State("Stand", "InVillage")
        .State("Die", tag: "Dead", final: true)
        .States("FightIdle")
        .States(petPoses)
        .States(villagePoses)
        .Rules(
            "*>Die .12 Die",
            "*>Emote .2 Emote",
            "*>Sleep 0 Sleep",
            "Sleep>Idle .3 !Sleep",
            "*>Collect .2 Collect !InAir",
            "Collect>Idle .25 !Collect")
        .Rules([.. petPoses.Select(pose => $"*>{pose} .25 {pose}"), .. petPoses.Select(pose => $"{pose}>Idle .25 !{pose}")])
        .Rules(
            "Move>Dash .06 Dash", "Dash>Move .12 @1",
            "Move>Leap .08 InAir", "Leap>Air .1 @1",
            "Leap>Move .12 !InAir Forward>.05", "Air>Move .12 !InAir Forward>.05",
            "Leap>Land .06 !InAir", "Air>Land .06 !InAir", "Land>Idle .12 @1")
        .Rules([.. free.Append("Land").SelectMany(state => (string[])[$"{state}>Dash .06 Dash", $"{state}>Leap .06 InAir"])])
        .Rules([.. free.Append("Emote").Append("Land").SelectMany(GoesOff)])
        .Rules(
            "Move>FightIdle .2 FightState Forward<.05 Forward>-.05 Side<.05 Side>-.05",
            "Move>Idle .22 Forward<.05 Forward>-.05 Side<.05 Side>-.05",
            "Idle>FightIdle .2 FightState", "FightIdle>Idle .4 !FightState",
            "Emote>Dash .06 Dash", "Emote>Leap .06 InAir", "Emote>Idle .25 @1",
            "Idle>Greet .3 idle=1", "Greet>Idle .3 idle=0", "Greet>Stand .3 idle=2",
            "Idle>Stand .3 idle=2", "Stand>Idle .3 idle=0", "Stand>Greet .3 idle=1")
        .Rules([.. villagePoses.SelectMany(pose => villagePoses.Append("Idle").Where(from => from != pose).Select(from =>
            Turns(from, pose)))])
        .Rules([.. villagePoses.Select(pose => $"{pose}>Idle .3 !{pose}")])

        .Layer("TopBody", 0, (Pose.HipTurn, Pose.FootL - Pose.HipTurn), (Pose.BothHands, 1), (Pose.Upright, 2))
        .State("Rest", "")
        .Blow(0).Blow(1).Blow(2)

        .Layer("Shield", 0, (Pose.HandL, Pose.HandR - Pose.HandL))
        .State("Block")

        // Trunk and head recoil from a hit; arms and legs continue what they do.
        .Layer("Hit", 0, (Pose.HipTurn, Pose.HandL - Pose.HipTurn))
        .State("Hit");

    /// <summary>Returns the rules that lead from a standing state to walking, in any direction.</summary>
    internal static IEnumerable<string> GoesOff(string state) =>
        [$"{state}>Move .18 Forward>.05", $"{state}>Move .18 Forward<-.05", $"{state}>Move .18 Side>.05", $"{state}>Move .18 Side<-.05"];

    /// <summary>
    /// Returns the rule that leads to a villager's pose. If several poses are set at once, the first in the list is shown.
    /// </summary>
    private static string Turns(string from, string to) =>
        $"{from}>{to} .3 {to}" + string.Concat(villagePoses.TakeWhile(pose => pose != to).Select(pose => $" !{pose}"));

    /// <summary>
    /// Adds a blow of a combo, and the gap after it in which the fighter waits for the next blow. The gap begins while the weapon still
    /// returns, so that the player can step aside before the swing is finished.
    /// </summary>
    private static AnimatorGraph Blow(this AnimatorGraph graph, int number) => graph
        .State($"Attack.Attack{number}", tag: "Attack", speed: "AttackSpeed",
            behaviour: new StateMessages("AttackBegin", "AttackEnd", number))
        .State($"Attack.Gap{number}")
        .Rules($"Attack{number}>Gap{number} .22 @.74", $"Gap{number}>Rest .2 !Attack !AttackWaiting");
}
