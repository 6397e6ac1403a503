using System.Numerics;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Content.Creatures;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Mission.MainQuest;
using Drelan.SelectiveStrings;
using static Drelan.SelectiveStrings.MainQuestStateName;

namespace Drelan.Kesh.Content.Story;

/// <summary>The steps of the main quest about the poisoned pond, and where they take place.</summary>
public static class StoryStates
{
    /// <summary>Seconds for which an arrow shows the way. The walk takes two minutes if the player knows the way.</summary>
    private const float ArrowTime = 240;

    private static readonly Color evening = Color.Hex("D98A4A"), thicket = Color.Hex("6E5A8C"), pond = Color.Hex("2F6F73");

    public static IReadOnlyList<MainQuestStateInfo> All { get; } =
    [
        new MainQuestStateSpeakToVelesInfo(SpeakToVelesTable, ArrowTime, VelesHill.Above(VelesHill.AtTable)).Told(FindTemple, evening,
            new("birch-trees:leaf", 0.1f, 0.18f, 0.72f), new("totem:wood", 0.27f, 0.14f, 0.8f), new("old-king:cream", 0.46f, 0.2f, 0.5f),
            new("table:wood", 0.46f, 0.04f, 0.36f), new("bread:honey", 0.46f, 0.34f, 0.18f), new("person:red", 0.64f, 0.1f, 0.42f),
            new("fishbone:cream", 0.8f, 0.08f, 0.28f), new("willow-tree:leaf", 0.92f, 0.16f, 0.74f)),
        new MainQuestStateFindTempleInfo(FindTemple, InteractDistance: 5, ArrowTime).Told(FightImps, thicket,
            new("moon:cream", 0.12f, 0.46f, 0.42f), new("pine-tree:night", 0.27f, 0.16f, 0.78f),
            new("temple-gate:clay", 0.5f, 0.14f, 0.72f),
            new("imp:red", 0.64f, 0.16f, 0.42f), new("campfire:honey", 0.73f, 0.08f, 0.3f), new("pine-tree:night", 0.88f, 0.18f, 0.74f)),
        // The fight is not saved: the next host of this world begins again at the temple.
        new MainQuestStateFightImpsInfo(
                FightImps, ArenaRadius: 30, MobEventName.MainQuestImp, Ambushes.Mouth, FailTime: 20, FailState: FindTemple)
            .Told(WaitForInformation, thicket,
                new("temple-gate:clay", 0.12f, 0.14f, 0.7f), new("imp:red", 0.29f, 0.14f, 0.46f), new("imp-laugh:red", 0.41f, 0.2f, 0.4f),
                new("crossed-swords:iron", 0.54f, 0.34f, 0.42f), new("person:honey", 0.67f, 0.08f, 0.5f),
                new("broken-pottery:clay", 0.79f, 0.06f, 0.26f), new("pine-tree:night", 0.92f, 0.16f, 0.78f)) with { SaveState = false },
        // The main quest ends here. What follows is between the players and Vizuv.
        new MainQuestStateWaitForInformationInfo(WaitForInformation, NPCName.ImpGreen).Told("", pond,
            new("temple-gate:clay", 0.1f, 0.14f, 0.6f), new("imp:leaf", 0.25f, 0.12f, 0.46f), new("chat-bubble:cream", 0.34f, 0.5f, 0.28f),
            new("road:honey", 0.47f, 0.04f, 0.4f), new("reed:leaf", 0.61f, 0.1f, 0.52f), new("throne-king:leaf", 0.76f, 0.08f, 0.8f),
            new("waves:frost", 0.76f, 0.02f, 0.24f), new("willow-tree:leaf", 0.92f, 0.16f, 0.74f)),
    ];

    public static Vector3 Temple { get; } = new(StoryPlaces.ImpTemple.X, 0, StoryPlaces.ImpTemple.Y);

    public static Vector3 Veles { get; } = new Vector3(StoryPlaces.VelesHill.X, 0, StoryPlaces.VelesHill.Y) + VelesHill.AtTable.Place;

    private static MainQuestStateInfo Told(this MainQuestStateInfo state, string next, Color sky, params Print[] prints) => state with
    {
        ShortDescriptionKey = $"Story/{state.MainQuestState}", FullDescriptionKey = $"Story/{state.MainQuestState}_INFO",
        FullDescriptionSprite = new LubokSprite(sky, prints), SaveState = true, NextState = next,
    };
}
