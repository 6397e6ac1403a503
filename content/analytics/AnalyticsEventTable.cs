using Drelan.Kesh.Global.Analytics;
using static Drelan.Kesh.Global.Analytics.AnalyticsEventType;

namespace Drelan.Kesh.Content;

/// <summary>
/// The names under which the game's events are sent to the analytics service: up to six letters, digits or underscores. An event
/// that carries a value also needs a name for that value.
/// </summary>
public static class AnalyticsEventTable
{
    public static IReadOnlyList<AnalyticsEvent> All { get; } =
    [
        new(SessionStart, "start"),
        new(GameSessionTime, "3min"),
        new(RetentionDay0, "day0"),
        new(RetentionDay1, "day1"),
        new(RetentionDay7, "day7"),
        new(RetentionDay30, "day30"),
        new(RetentionUserReturn, "again"),

        new(EnterToMainMenu, "menu"),
        new(MainMenu, "menu2"),
        new(PreTutorial, "pretut", "STEP"),
        new(StartCinematic, "intro"),
        new(EndCinematic, "introE"),
        new(NewGame, "new"),
        new(Continue, "cont"),
        new(ConnectToServer, "join"),
        new(NoFreeSlotsToConnect, "nojoin"),
        new(ServerDisconnected, "endhst"),
        new(DisconnectFromServer, "leave"),

        new(TutorialEvent, "tutor", "STEP"),
        new(TutorialSkipped, "tutskp"),
        new(HelpQuest, "quest", "QUEST"),
        new(MQST_VIZUV_0_FIRSTDIR, "mq0f"),
        new(MQST_VIZUV_0_DIR, "mq0"),
        new(MQST_VIZUV_1_START, "mq1"),
        new(MQST_VIZUV_2_FIRSTDIR, "mq2f"),
        new(MQST_VIZUV_2_DIR, "mq2"),
        new(MQST_VIZUV_3_SPAWN, "mq3"),
        new(MQST_VIZUV_4_CLEAR, "mq4"),

        new(BuyBoundaryUpdate, "post", "LEVEL"),
        new(UpdateChestByGems, "chest"),
        new(BuySpeedUpCrafting, "speed"),
        new(BuyDeadBody, "grave"),
        new(BuySocial, "emote", "EMOTE"),
        new(BuyCustomization, "look", "LOOK"),

        new(GP_ITM, "item", "ITEM"),
        new(GP_HT_TREE, "tree", "TREE"),
        new(GP_HT_STN, "stone", "STONE"),
        new(GP_MKL, "kill", "CREATURE"),
        new(GP_BLD, "build", "BUILDING"),
        new(GP_MIN, "min", "MINUTES"),
        new(GP_DISTANCE, "dist", "METRES"),
        new(GP_RUN, "run", "METRES"),
        new(GP_BIOME_PONDS, "ponds", "BIOME"),
        new(GP_BIOME_THICKET, "thickt", "BIOME"),
        new(GP_NPC, "npc", "NPC"),
        new(GP_PLRDIE, "death", "DEATHS"),
    ];
}
