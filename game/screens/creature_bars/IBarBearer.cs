namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>Somebody whose name and health are shown above his head.</summary>
public interface IBarBearer
{
    Transform Transform { get; }

    /// <summary>Text key of its name.</summary>
    string Title { get; }

    float Health { get; }

    float MaxHealth { get; }

    /// <summary>Metres above its feet.</summary>
    float HeadHeight { get; }

    /// <summary>So many times as large as others' its bar is, and seen from so many times as far.</summary>
    float BarSize => 1;

    /// <summary>It may be there and yet not be seen.</summary>
    bool IsInSight => true;
}
