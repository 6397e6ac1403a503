namespace Drelan.Kesh.Global.Localization;

public sealed class LocalizationManager
{
    /// <summary>A text with arguments, which may be such texts themselves.</summary>
    public readonly record struct String(object? Key, params object?[]? Args);
}
