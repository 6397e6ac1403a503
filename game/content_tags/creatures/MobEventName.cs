namespace Drelan.SelectiveStrings;

/// <summary>Content tags of the scripted fights.</summary>
public static class MobEventName
{
    public const string MainQuestImp = "MainQuestImp";
}
