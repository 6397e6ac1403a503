using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Drelan.Kesh.Common;

/// <summary>Checks for development. The game itself does not use them.</summary>
public static class DrelanDebug
{
    /// <summary>Throws an exception with the number and the message if the value is null.</summary>
    public static void TestNull([NotNull] object? value, int taskNum, string message)
    {
        if (value is null)
            throw new NullReferenceException($"#{taskNum.ToString(CultureInfo.CurrentCulture)}: {message}");
    }
}
