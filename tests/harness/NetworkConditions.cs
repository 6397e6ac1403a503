using Drelan.Rooms;

namespace Drelan.Kesh.Tests;

/// <summary>Makes connections to a server as slow and lossy as the test wants, like those of real players.</summary>
public sealed class NetworkConditions(IRoomsNetwork network, Func<double> now) : IRoomsNetwork
{
    private readonly Random luck = new(1);

    /// <summary>Seconds from one game to another, half of them on each side of the server.</summary>
    public double Delay { get; set; }

    /// <summary>Share of the unreliable messages that get lost.</summary>
    public double Loss { get; set; }

    public ILink Connect(bool mayHost) => new Line(this, network.Connect(mayHost));

    private sealed class Line(NetworkConditions conditions, ILink link) : ILink
    {
        private readonly Queue<(double Due, byte[] Message, bool Reliable)> sent = new();
        private readonly Queue<(double Due, byte[] Message)> arriving = new();

        public LinkEnd? Ended => link.Ended;

        public void Send(ReadOnlySpan<byte> message, bool reliable)
        {
            if (!reliable && conditions.luck.NextDouble() < conditions.Loss)
                return;
            sent.Enqueue((Due, message.ToArray(), reliable));
            Pass();
        }

        public byte[]? Receive()
        {
            Pass();
            while (link.Receive() is { } message)
                arriving.Enqueue((Due, message));
            return arriving.TryPeek(out var first) && first.Due <= conditions.Now ? arriving.Dequeue().Message : null;
        }

        public void Dispose() => link.Dispose();

        private double Due => conditions.Now + conditions.Delay / 2;

        private void Pass()
        {
            while (sent.TryPeek(out var first) && first.Due <= conditions.Now)
            {
                sent.Dequeue();
                link.Send(first.Message, first.Reliable);
            }
        }
    }

    private double Now => now();
}
