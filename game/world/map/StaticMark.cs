using System.Numerics;

namespace Drelan.Kesh.Mission.Map;

/// <summary>A mark that exists in every world.</summary>
public readonly record struct StaticMark(Vector3 Position, MarkType MarkType);
