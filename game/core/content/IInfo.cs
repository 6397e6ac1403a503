namespace Drelan.Kesh.Common.Database;

/// <summary>A content record.</summary>
public interface IInfo
{
    /// <summary>Returns the content tag of the record, which is unique among all records.</summary>
    string GetName();
}
