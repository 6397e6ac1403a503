namespace Drelan.SelectiveStrings;

/// <summary>Content tags of the steps of the story.</summary>
public static class MainQuestStateName
{
    public const string SpeakToVelesTable = "SpeakToVelesTable";
    public const string FindTemple = "FindTemple";
    public const string FightImps = "FightImps";
    public const string WaitForInformation = "WaitForInformation";
}
