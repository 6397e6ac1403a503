namespace Drelan.Kesh.Mission.TargetMark;

/// <summary>Groups of arrows. When the player reaches one arrow, all arrows of its group disappear.</summary>
public enum WorldTargetMarkGroup
{
    Loot = 0,
    Bed = 10,
    Target = 20,
}
