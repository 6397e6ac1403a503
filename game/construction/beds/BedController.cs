using System.Numerics;
using Drelan.Kesh.Mission.Buildings;

namespace Drelan.Kesh.Mission.Building;

/// <summary>On a bed: lets the player sleep in it, or leave his body there while he walks the spirit world.</summary>
public sealed class BedController : Component, IBed
{
    /// <summary>It stands only where there are walls and a roof around it.</summary>
    public bool NeedHouse { get; set; } = true;

    public bool IsT2 { get; set; }

    /// <summary>Where the sleeper lies.</summary>
    public SceneObject? Pivot { get; set; }

    public bool IsUsed { get; private set; }

    public int CurrComfortLevel { get; private set; }

    public string Guid { get; private set; } = "";

    public (Vector3 Position, Quaternion Rotation) SleepPivot => ((Pivot ?? SceneObject).Transform.Position, (Pivot ?? SceneObject).Transform.Rotation);

    public string GetGuid() => Guid;

    public int GetComfort() => CurrComfortLevel;

    public void UseBed() { }

    public void GoToNav() { }

    public void FreeBed() => IsUsed = false;

    public void RefreshComfortLevel() { }
}
