namespace Drelan.Kesh.Mission.IndirectDraw.GrassRender;

/// <summary>How thick the grass stands, and how far it is seen.</summary>
/// <param name="Share">Of all that grows there, 0 to 1.</param>
/// <param name="Distance">Multiplies the distances up to which it is drawn.</param>
public sealed record GpuDrawerSettings(float Share, float Distance);
