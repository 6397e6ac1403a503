namespace Drelan.Bindwell.Core;

/// <summary>The container was used or set up wrongly.</summary>
public class BindwellException : Exception
{
    public BindwellException() { }

    public BindwellException(string message) : base(message) { }

    public BindwellException(string message, Exception innerException) : base(message, innerException) { }
}

/// <summary>Nothing provides the type asked for.</summary>
public class NoSuchBeanException : BindwellException
{
    public NoSuchBeanException() { }

    public NoSuchBeanException(string message) : base(message) { }

    public NoSuchBeanException(string message, Exception innerException) : base(message, innerException) { }
}

/// <summary>The application-wide context does not exist yet.</summary>
public class NotInitializedException : BindwellException
{
    public NotInitializedException() { }

    public NotInitializedException(string message) : base(message) { }

    public NotInitializedException(string message, Exception innerException) : base(message, innerException) { }
}
