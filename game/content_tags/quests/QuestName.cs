/*
 * Names the quests as constants whose second segment is the kind: Daily, Help or Story. The class
 * has no list of them and no order, so code that needs all quests of a kind must gather them
 * itself.
 */
namespace Drelan.SelectiveStrings;

/// <summary>Content tags of the quests.</summary>
public static class QuestName
{
    public const string TestTrashQuest = "Quest/Daily/TestTrashQuest";
    public const string TestDistanceQuest = "Quest/Daily/TestDistanceQuest";
    /// <summary>
    /// The text RefreshableSourcesQuest also occurs inside this tag, so compare whole tags to tell
    /// it from the next one.
    /// </summary>
    public const string TestNotRefreshableSourcesQuest = "Quest/Daily/TestNotRefreshableSourcesQuest";
    public const string TestRefreshableSourcesQuest = "Quest/Daily/TestRefreshableSourcesQuest";
    public const string TestCraftQuest = "Quest/Daily/TestCraftQuest";
    /// <summary>
    /// The test quests from here to TestNpcQuest share the Help folder with the numbered ones, so
    /// the prefix Quest/Help/ selects both.
    /// </summary>
    public const string TestBuildQuest = "Quest/Help/TestBuildQuest";
    public const string TestItemQuest = "Quest/Help/TestItemQuest";
    public const string TestNpcQuest = "Quest/Help/TestNpcQuest";
    /// <summary>
    /// The numbers have no leading zeros. Sorted as text, HelpQuest10 comes before HelpQuest2, and
    /// the prefix Quest/Help/HelpQuest1 matches eleven tags: 1 and 10 to 19.
    /// </summary>
    public const string HelpQuest1 = "Quest/Help/HelpQuest1";
    public const string HelpQuest2 = "Quest/Help/HelpQuest2";
    public const string HelpQuest3 = "Quest/Help/HelpQuest3";
    public const string HelpQuest4 = "Quest/Help/HelpQuest4";
    public const string HelpQuest5 = "Quest/Help/HelpQuest5";
    public const string HelpQuest6 = "Quest/Help/HelpQuest6";
    public const string HelpQuest7 = "Quest/Help/HelpQuest7";
    public const string HelpQuest8 = "Quest/Help/HelpQuest8";
    public const string HelpQuest9 = "Quest/Help/HelpQuest9";
    public const string HelpQuest10 = "Quest/Help/HelpQuest10";
    public const string HelpQuest11 = "Quest/Help/HelpQuest11";
    public const string HelpQuest12 = "Quest/Help/HelpQuest12";
    public const string HelpQuest13 = "Quest/Help/HelpQuest13";
    public const string HelpQuest14 = "Quest/Help/HelpQuest14";
    public const string HelpQuest15 = "Quest/Help/HelpQuest15";
    public const string HelpQuest16 = "Quest/Help/HelpQuest16";
    public const string HelpQuest17 = "Quest/Help/HelpQuest17";
    public const string HelpQuest18 = "Quest/Help/HelpQuest18";
    public const string HelpQuest19 = "Quest/Help/HelpQuest19";
    public const string HelpQuest20 = "Quest/Help/HelpQuest20";
    public const string HelpQuest21 = "Quest/Help/HelpQuest21";
    public const string HelpQuest22 = "Quest/Help/HelpQuest22";
    public const string HelpQuest23 = "Quest/Help/HelpQuest23";
    public const string HelpQuest24 = "Quest/Help/HelpQuest24";
    public const string HelpQuest25 = "Quest/Help/HelpQuest25";
    public const string HelpQuest26 = "Quest/Help/HelpQuest26";
    /// <summary>
    /// The numbers run from 1 to 27 without a gap, so the next free one is 28.
    /// </summary>
    public const string HelpQuest27 = "Quest/Help/HelpQuest27";
    /// <summary>
    /// The steps of the story in MainQuestStateName are bare words without this path.
    /// </summary>
    public const string TestStoryQuest = "Quest/Story/TestStoryQuest";
}
