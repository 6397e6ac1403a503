namespace Drelan.Kesh.Mission.NPC;

/// <summary>Something that a character does while nobody speaks to him.</summary>
/// <param name="Clips">Clips that replace the character's usual ones meanwhile.</param>
/// <param name="ShownObject">An object that is only shown meanwhile, such as a tool or sparks.</param>
public sealed record NPCIdleVariant(ClipSet? Clips, SceneObject? ShownObject = null);
