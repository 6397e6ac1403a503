namespace Drelan.Kesh.Mission.Effects;

/// <summary>Content tags of the degrees of cold.</summary>
public static class ColdTriggerType
{
    public const string None = "Triggers/Coldness/None";
    public const string Weak = "Triggers/Coldness/Weak";
    public const string Medium = "Triggers/Coldness/Medium";
    public const string Hard = "Triggers/Coldness/Hard";
}
