namespace Drelan.Kesh.Common.Database.Test;

/// <summary>Marks the scene of the tables.</summary>
public sealed class DBforTest : Component;
