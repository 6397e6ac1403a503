using System.Numerics;
using Drelan.Rooms;

namespace Drelan.Engine;

/// <summary>Takes the values of one object's state.</summary>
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

/// <summary>Gives the values back in the same order.</summary>
public sealed class StateReader
{
    private WireReader wire;

    /// <summary>Actor number of who sent the state.</summary>
    public int Sender { get; private set; }

    /// <summary>When it was sent, on the clock of <see cref="IRoomsClient.ServerNow"/>.</summary>
    public double SentTime { get; private set; }

    /// <summary>How old it is, in seconds.</summary>
    public float Lag { get; private set; }

    /// <summary>Something is left to read. Friends whose game is a little older send less.</summary>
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
