using System.Numerics;

namespace Drelan.Kesh.Global.CutScene;

/// <summary>A shot of a cut scene: the camera moves from one place to another while a text is shown.</summary>
/// <param name="Seconds">Duration, in seconds of real time.</param>
/// <param name="Text">Translation key of the text.</param>
/// <param name="Light">The light of the shot. Null keeps the current one.</param>
public sealed record CutSceneShot(float Seconds, string Text, (Vector3 Eye, Vector3 Target) From, (Vector3 Eye, Vector3 Target) To,
    LightSet? Light = null);
