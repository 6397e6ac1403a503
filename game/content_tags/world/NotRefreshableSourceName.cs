namespace Drelan.SelectiveStrings;

/// <summary>Content tags of the sources that don't grow back.</summary>
public static class NotRefreshableSourceName
{
    public const string Stone = "NotRefreshableSources/Stone";
}
