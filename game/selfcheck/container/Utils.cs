namespace Drelan.Bindwell.Test;

/// <summary>Helpers for beans that check themselves.</summary>
public static class Utils
{
    /// <summary>Thrown when a bean in a self-check scene finds an error of the container.</summary>
    public sealed class BindwellTestException : Exception
    {
        public BindwellTestException() { }

        public BindwellTestException(string message) : base(message) { }

        public BindwellTestException(string message, Exception innerException) : base(message, innerException) { }
    }

    /// <summary>Runs the action and returns whether it has thrown an exception.</summary>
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

    /// <summary>Returns true if the condition is false.</summary>
    public static bool Assert(bool condition, string reasonMessage) => !condition;
}
