namespace Drelan.Kesh.Mission.Craft;

/// <summary>Names of the pictures for recipes of a kind.</summary>
/// <param name="Small">The background where there is little room.</param>
public sealed record RecipeLook(string Background, string Small, string Icon);
