namespace Drelan.Kesh.Mission.TargetMark;

/// <summary>The names of the kinds of marks.</summary>
public static class TargetMarkType
{
    public const string Default = "Default";
    public const string Quest = "Quest";
    public const string QuestItemTarget = "QuestItemTarget";
    public const string EnemyTarget = "EnemyTarget";
    public const string TeammateTarget = "TeammateTarget";
    public const string PlayerMapMark = "PlayerMapMark";
    public const string HealthBarMark = "HealthBarMark";
}
