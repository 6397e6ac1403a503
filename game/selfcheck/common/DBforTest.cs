namespace Drelan.Kesh.Common.Database.Test;

/// <summary>Marks the scene that checks the content tables.</summary>
public sealed class DBforTest : Component;
