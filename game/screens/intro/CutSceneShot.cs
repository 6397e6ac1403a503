using System.Numerics;

namespace Drelan.Kesh.Global.CutScene;

/// <summary>One view of a cut scene: the camera glides from one place to another while a line is told.</summary>
/// <param name="Seconds">Of real time.</param>
/// <param name="Text">Text key.</param>
/// <param name="Light">None keeps that of the place.</param>
public sealed record CutSceneShot(float Seconds, string Text, (Vector3 Eye, Vector3 Target) From, (Vector3 Eye, Vector3 Target) To,
    LightSet? Light = null);
