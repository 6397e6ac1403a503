namespace Drelan.Bindwell.Test;

/// <summary>For beans that check on their own.</summary>
public static class Utils
{
    /// <summary>A bean of a self-check scene has found a broken promise.</summary>
    public sealed class BindwellTestException : Exception
    {
        public BindwellTestException() { }

        public BindwellTestException(string message) : base(message) { }

        public BindwellTestException(string message, Exception innerException) : base(message, innerException) { }
    }

    /// <summary>Whether the action fails.</summary>
    public static bool Test(string testName, Action action)
    {
        try
        {
            action();
            return false;
        }
        catch (Exception)
        {
            return true;
        }
    }

    /// <summary>Whether the condition does not hold.</summary>
    public static bool Assert(bool condition, string reasonMessage) => !condition;
}
