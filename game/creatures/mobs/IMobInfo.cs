using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.Creatures;

/// <summary>A kind of wild creature.</summary>
public interface IMobInfo : IInfo
{
    /// <summary>Short name in analytics.</summary>
    string GetCode();
}
