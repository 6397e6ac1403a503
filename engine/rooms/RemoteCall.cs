namespace Drelan.Engine;

/// <summary>
/// Marks a method, of any component beside a <see cref="NetworkObject"/>, that players can call on all copies of the object.
/// A last parameter of type <see cref="CallInfo"/> is filled in by the layer.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class RemoteCallAttribute(SentBy senders) : Attribute
{
    public SentBy Senders { get; } = senders;
}

/// <param name="Sender">Actor number of the caller, vouched for by the server.</param>
public readonly record struct CallInfo(int Sender, bool SentByHost);
