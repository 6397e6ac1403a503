namespace Drelan.Kesh.Mission.MainQuest;

/// <summary>What the story tells over the game.</summary>
public readonly record struct MainQuestPanelData(
    bool Show, bool AlwaysExpand, string ShortDescription, string FullDescription, Sprite? FullDescriptionSprite, Action? GetDirectionCallback);
