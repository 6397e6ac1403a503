namespace Drelan.SelectiveStrings;

/// <summary>Content tags of the sounds that other content refers to.</summary>
public static class SoundType
{
    public const string None = "None";
    public const string CutSceneGameStartIntermission = "CutSceneGameStartIntermission";
    public const string CutSceneGameStartIntermissionLooped = "CutSceneGameStartIntermissionLooped";
}
