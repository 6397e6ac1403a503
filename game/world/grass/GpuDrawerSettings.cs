namespace Drelan.Kesh.Mission.IndirectDraw.GrassRender;

/// <summary>How dense the grass is, and how far it is visible.</summary>
/// <param name="Share">Which share of all tufts is drawn, from 0 to 1.</param>
/// <param name="Distance">Multiplies the distances up to which grass is drawn.</param>
public sealed record GpuDrawerSettings(float Share, float Distance);
