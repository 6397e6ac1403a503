namespace Drelan.Kesh.Mission.Craft;

/// <summary>Names of the sprites for one kind of recipe.</summary>
/// <param name="Small">Background for places with little room.</param>
public sealed record RecipeLook(string Background, string Small, string Icon);
