namespace Drelan.Kesh.Mission.TargetMark;

/// <summary>Arrows that go together: whoever reaches one of them needs none of its group any more.</summary>
public enum WorldTargetMarkGroup
{
    Loot = 0,
    Bed = 10,
    Target = 20,
}
