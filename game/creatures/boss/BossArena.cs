namespace Drelan.Kesh.Mission.Boss;

/// <summary>The place where a boss is called and fought.</summary>
public sealed class BossArena : Component;
