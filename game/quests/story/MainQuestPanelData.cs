namespace Drelan.Kesh.Mission.MainQuest;

/// <summary>What the story panel on the HUD shows.</summary>
public readonly record struct MainQuestPanelData(
    bool Show, bool AlwaysExpand, string ShortDescription, string FullDescription, Sprite? FullDescriptionSprite,
    Action? GetDirectionCallback);
