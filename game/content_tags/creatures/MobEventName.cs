namespace Drelan.SelectiveStrings;

/// <summary>Scripted fights.</summary>
public static class MobEventName
{
    public const string MainQuestImp = "MainQuestImp";
}
