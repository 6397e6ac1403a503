namespace Drelan.Bindwell.Core;

/// <summary>Thrown when the container is set up or used wrongly.</summary>
public class BindwellException : Exception
{
    public BindwellException() { }

    public BindwellException(string message) : base(message) { }

    public BindwellException(string message, Exception innerException) : base(message, innerException) { }
}

/// <summary>Thrown when no bean of the requested type exists.</summary>
public class NoSuchBeanException : BindwellException
{
    public NoSuchBeanException() { }

    public NoSuchBeanException(string message) : base(message) { }

    public NoSuchBeanException(string message, Exception innerException) : base(message, innerException) { }
}

/// <summary>Thrown when the context of the application is requested before it exists.</summary>
public class NotInitializedException : BindwellException
{
    public NotInitializedException() { }

    public NotInitializedException(string message) : base(message) { }

    public NotInitializedException(string message, Exception innerException) : base(message, innerException) { }
}
