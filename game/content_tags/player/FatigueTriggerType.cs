namespace Drelan.Kesh.Mission.Effects;

/// <summary>Content tags of the degrees of fatigue.</summary>
public static class FatigueTriggerType
{
    public const string None = "Triggers/Fatigue/None";
    public const string Weak = "Triggers/Fatigue/Weak";
    public const string Medium = "Triggers/Fatigue/Medium";
    public const string Hard = "Triggers/Fatigue/Hard";
}
