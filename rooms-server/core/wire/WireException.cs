namespace Drelan.Rooms;

/// <summary>Thrown for received bytes that make no sense. The message that holds them is dropped.</summary>
public sealed class WireException(string message) : Exception(message);
