namespace Drelan.Rooms;

/// <summary>Bytes from outside that make no sense. Costs its sender the message they are in.</summary>
public sealed class WireException(string message) : Exception(message);
