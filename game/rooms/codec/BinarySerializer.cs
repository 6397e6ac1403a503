namespace Drelan.Kesh.Global.Network;

/// <summary>
/// Turns records into [MS-NRBF] streams and back. Vectors, rotations, GUIDs and tables of GUIDs have a short form of their own.
/// </summary>
public static class BinarySerializer
{
    /// <summary>Lets a type travel in the current game. For records of the game <see cref="NetworkTypeAttribute"/> does it.</summary>
    public static void RegisterCustomNetworkType<T>(byte code) => Register(GameEngine.Current.Rooms.Values, typeof(T), code);

    /// <param name="value">A <typeparamref name="T"/>; none for a reference type only.</param>
    public static byte[] Serialize<T>(object? value) => NrbfWriter.Write((T?)value);

    /// <summary>Throws when the bytes hold anything but a <typeparamref name="T"/>.</summary>
    public static object? Deserialize<T>(byte[] data) => NrbfReader.Read(data, typeof(T));

    internal static void Register(RoomValues values, Type type, byte code) =>
        values.Register(type, code, NrbfWriter.Write, data => NrbfReader.Read(data, type));
}
