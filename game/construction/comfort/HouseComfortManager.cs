using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;
using System.Numerics;

/// <summary>No place is comfortable yet.</summary>
[Singleton]
public sealed class HouseComfortManager : Component, IHouseComfortManager, IAbsent
{
    public int GetComfortLevelInPoint(Vector3 position) => 0;
}
