namespace Drelan.Engine;

/// <summary>
/// Marks a component method that players can call on all copies of an object. The component must be on the same object as the
/// <see cref="NetworkObject"/>. If the last parameter is a <see cref="CallInfo"/>, it is filled in automatically.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class RemoteCallAttribute(SentBy senders) : Attribute
{
    public SentBy Senders { get; } = senders;
}

/// <param name="Sender">Actor number of the caller, verified by the server.</param>
public readonly record struct CallInfo(int Sender, bool SentByHost);
