namespace Drelan.Kesh.Common.Database;

/// <summary>A record of authored content.</summary>
public interface IInfo
{
    /// <summary>Its content tag, unique among all records.</summary>
    string GetName();
}
