namespace Drelan.Kesh.Mission.Boss;

/// <summary>A boss, moved by the host.</summary>
public abstract class BossBehaviour : Component;
