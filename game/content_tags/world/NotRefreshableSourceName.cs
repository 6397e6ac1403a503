namespace Drelan.SelectiveStrings;

/// <summary>Sources that don't grow back.</summary>
public static class NotRefreshableSourceName
{
    public const string Stone = "NotRefreshableSources/Stone";
}
