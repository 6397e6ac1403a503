using Drelan.Bindwell.Core;
using System.Numerics;

/// <summary>How comfortable furniture makes a place.</summary>
public interface IHouseComfortManager : IBean
{
    int GetComfortLevelInPoint(Vector3 position);
}
