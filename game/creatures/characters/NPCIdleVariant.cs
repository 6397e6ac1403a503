namespace Drelan.Kesh.Mission.NPC;

/// <summary>One of the things that a character does while nobody speaks to him.</summary>
/// <param name="Clips">Replace his clips meanwhile.</param>
/// <param name="ShownObject">Seen only meanwhile: what he holds, or sparks.</param>
public sealed record NPCIdleVariant(ClipSet? Clips, SceneObject? ShownObject = null);
