namespace Drelan.Kesh.Mission.Quest.Track;

/// <summary>Where the cards of the quests lie.</summary>
public sealed class SelectingScroll : Component;
