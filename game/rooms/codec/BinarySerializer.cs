namespace Drelan.Kesh.Global.Network;

/// <summary>
/// Converts records to [MS-NRBF] streams and back. Vectors, rotations, GUIDs and dictionaries of GUIDs have a shorter form of their own.
/// </summary>
public static class BinarySerializer
{
    /// <summary>
    /// Allows values of a type to be sent between the players of the current game. Records with a <see cref="NetworkTypeAttribute"/> are
    /// registered automatically.
    /// </summary>
    public static void RegisterCustomNetworkType<T>(byte code) => Register(GameEngine.Current.Rooms.Values, typeof(T), code);

    /// <param name="value">Must be a <typeparamref name="T"/>. Null is allowed for reference types only.</param>
    public static byte[] Serialize<T>(object? value) => NrbfWriter.Write((T?)value);

    /// <summary>Throws when the bytes hold anything but a <typeparamref name="T"/>.</summary>
    public static object? Deserialize<T>(byte[] data) => NrbfReader.Read(data, typeof(T));

    internal static void Register(RoomValues values, Type type, byte code) =>
        values.Register(type, code, NrbfWriter.Write, data => NrbfReader.Read(data, type));
}
