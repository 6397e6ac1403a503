using System.Numerics;
using Drelan.Rooms;

namespace Drelan.Engine;

/// <summary>Collects the values of one component's state.</summary>
public sealed class StateWriter
{
    internal WireWriter Wire { get; } = new();

    public void Write(bool value) => Wire.Bool(value);

    public void Write(byte value) => Wire.Byte(value);

    public void Write(int value) => Wire.Int(value);

    public void Write(float value) => Wire.Float(value);

    public void Write(string value) => Wire.Text(value);

    public void Write(Vector3 value) => Wire.Vector(value);

    public void Write(Quaternion value) => Wire.Rotation(value);
}

/// <summary>Returns the values of a state in the order in which <see cref="StateWriter"/> got them.</summary>
public sealed class StateReader
{
    private WireReader wire;

    /// <summary>Actor number of the player who sent the state.</summary>
    public int Sender { get; private set; }

    /// <summary>When the state was sent, in seconds on the clock of <see cref="IRoomsClient.ServerNow"/>.</summary>
    public double SentTime { get; private set; }

    /// <summary>How long ago the state was sent, in seconds.</summary>
    public float Lag { get; private set; }

    /// <summary>Whether there are values left to read. Players whose game is slightly older may send fewer.</summary>
    public bool HasMore => wire.Left > 0;

    public bool ReadBool() => wire.Bool();

    public byte ReadByte() => wire.Byte();

    public int ReadInt() => wire.Int();

    public float ReadFloat() => wire.Float();

    public string ReadText() => wire.Text();

    public Vector3 ReadVector() => wire.Vector();

    public Quaternion ReadRotation() => wire.Rotation();

    internal StateReader Begin(WireReader state, int sender, double sentTime, double now)
    {
        (wire, Sender, SentTime, Lag) = (state, sender, sentTime, (float)Math.Abs(now - sentTime));
        return this;
    }
}
