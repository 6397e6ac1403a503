namespace Drelan.SelectiveStrings;

/// <summary>Sounds that content names.</summary>
public static class SoundType
{
    public const string None = "None";
    public const string CutSceneGameStartIntermission = "CutSceneGameStartIntermission";
    public const string CutSceneGameStartIntermissionLooped = "CutSceneGameStartIntermissionLooped";
}
