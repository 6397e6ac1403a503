using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.Creatures;

/// <summary>The data of a type of wild creature.</summary>
public interface IMobInfo : IInfo
{
    /// <summary>Short name in analytics.</summary>
    string GetCode();
}
