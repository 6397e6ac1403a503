namespace Drelan.SelectiveStrings;

/// <summary>Content tags of the types of marks on the screen.</summary>
public static class TargetMarkType
{
    public const string Default = "Default";
    public const string Quest = "Quest";
    public const string CartTarget = "CartTarget";
    public const string BoatTarget = "BoatTarget";
    public const string QuestItemTarget = "QuestItemTarget";
    public const string EnemyTarget = "EnemyTarget";
    public const string TeammateTarget = "TeammateTarget";
    public const string BirdTarget = "BirdTarget";
    public const string PlayerMapMark = "PlayerMapMark";
    public const string HealthBarMark = "HealthBarMark";
}
