using Drelan.Rooms;

namespace Drelan.Kesh.Tests;

/// <summary>A player whose game has been tampered with. He sends messages directly to the server.</summary>
internal static class Intruder
{
    /// <param name="secret">Identifies the player. Null makes a new player each time.</param>
    public static LocalLink Enter(TestRoom room, string name, byte[]? secret = null, bool joins = true)
    {
        var enemy = (LocalLink)room.Network.Connect(mayHost: false);
        Say(enemy, ToServer.Hello, wire => Hello(wire, secret ?? Guid.NewGuid().ToByteArray()));
        if (joins)
            Say(enemy, ToServer.Join, wire => wire.Text(name));
        return enemy;
    }

    public static void Hello(WireWriter wire, byte[] secret)
    {
        wire.Byte(Protocol.Version);
        wire.Text("us");
        wire.Block(secret);
        wire.Text("Mallory");
    }

    public static void Say(LocalLink enemy, ToServer kind, Action<WireWriter> write) => enemy.Send(Message(kind, write), reliable: true);

    public static byte[] Message(ToServer kind, Action<WireWriter> write)
    {
        var wire = new WireWriter();
        wire.Byte((byte)kind);
        write(wire);
        return wire.ToArray();
    }
}
