namespace Drelan.SelectiveStrings;

/// <summary>Content tags of the settings for the camera behind the player.</summary>
public static class ThirdPersonCameraConfigType
{
    public const string Aim = "Aim";
    public const string Default = "Default";
    public const string AirAim = "AirAim";
    public const string Ragdoll = "Ragdoll";
    public const string Fly = "Fly";
    public const string UnderwaterSwimming = "UnderwaterSwimming";
    public const string Swimming = "Swimming";
}
