using Drelan.Rooms;

namespace Drelan.Engine;

/// <summary>Sends the states of the objects this player controls, several times a second, and applies those that arrive.</summary>
internal sealed class StateStreams(RoomsClient rooms)
{
    /// <summary>How many times a state is sent again after it has stopped changing, as each packet may get lost.</summary>
    private const int Repetitions = 5;

    private readonly StateWriter writer = new();
    private readonly StateWriter part = new();
    private readonly StateReader reader = new();
    private readonly WireWriter message = new();
    private double nextSending;

    /// <summary>Sends all states if it is time to. Must be called once a frame.</summary>
    public void SendWhenDue()
    {
        var now = rooms.Clock.UnscaledTime;
        if (now < nextSending || rooms.Players.Count < 2)
            return;
        nextSending = Math.Max(nextSending + 1.0 / rooms.StreamRate, now);
        foreach (var networkObject in rooms.Objects.All)
            if (networkObject.Streams.Length > 0 && networkObject.IsMine && networkObject.SceneObject.Active)
                Send(networkObject, networkObject.StreamState);
    }

    public void Receive(NetworkObject networkObject, int sender, ref WireReader wire)
    {
        var number = wire.Short();
        var time = wire.Double();
        var state = networkObject.StreamState;
        if (networkObject.IsMine || !state.IsNewer(sender, number))
            return;
        foreach (var stream in networkObject.Streams)
        {
            var own = new WireReader(wire.Block());
            reader.Begin(own, sender, Math.Min(time, rooms.ServerNow), rooms.ServerNow);
            try
            {
                if (stream.IsAlive())
                    stream.ReadState(reader);
            }
            catch (Exception exception) when (exception is not WireException)
            {
                rooms.Log.Error(exception.Message, stream, exception);
            }
        }
    }

    private void Send(NetworkObject networkObject, StreamState state)
    {
        writer.Wire.Clear();
        foreach (var stream in networkObject.Streams)
        {
            part.Wire.Clear();
            if (stream.IsAlive())
                rooms.Log.Guard(stream, () => stream.WriteState(part));
            writer.Wire.Block(part.Wire.Written);
        }
        if (!state.IsWorthSending(writer.Wire.Written, Repetitions, out var mustArrive))
            return;
        message.Clear().Byte((byte)(mustArrive ? ToServer.FullStream : ToServer.Stream));
        message.Long(networkObject.Id);
        message.Short(state.NextNumber());
        message.Double(rooms.ServerNow);
        message.Raw(writer.Wire.Written);
        rooms.Send(message, reliable: mustArrive);
    }
}

/// <summary>Remembers which states of one object were last sent and received.</summary>
internal sealed class StreamState
{
    private byte[] last = [];
    private int unchanged;
    private short sent;
    private int sender;
    private short received;

    /// <summary>Whether the next state must arrive, because a new player only knows how the object was created.</summary>
    public bool FullStateDue { get; set; }

    public short NextNumber() => ++sent;

    public bool IsWorthSending(ReadOnlySpan<byte> state, int repetitions, out bool mustArrive)
    {
        mustArrive = FullStateDue;
        FullStateDue = false;
        if (!state.SequenceEqual(last))
        {
            last = state.ToArray();
            unchanged = 0;
            return true;
        }
        unchanged++;
        // The last two must arrive, to show that the object rests, and where. Otherwise, it could stay at a wrong place for the others.
        mustArrive |= unchanged == repetitions - 1 || unchanged == repetitions;
        return mustArrive || unchanged <= repetitions;
    }

    /// <summary>
    /// Whether a received state is newer than the last one, as packets can overtake each other. Each controller numbers his own states, so
    /// the first state from another sender always counts as newer.
    /// </summary>
    public bool IsNewer(int from, short number)
    {
        if (from == sender && (short)(number - received) <= 0)
            return false;
        (sender, received) = (from, number);
        return true;
    }
}
