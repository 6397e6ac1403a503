namespace Drelan.SelectiveStrings;

/// <summary>Steps of the story.</summary>
public static class MainQuestStateName
{
    public const string SpeakToVelesTable = "SpeakToVelesTable";
    public const string FindTemple = "FindTemple";
    public const string FightImps = "FightImps";
    public const string WaitForInformation = "WaitForInformation";
}
