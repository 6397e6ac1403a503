using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Network;
using Drelan.Rooms;

namespace Drelan.Kesh.Tests.Rooms;

public sealed class CodecTests
{
    private enum Mood : byte
    {
        Calm = 3,
    }

    private class Part
    {
        public string? name;
        public Mood mood;
    }

    private sealed class FinePart : Part
    {
        public float shine;
    }

    private sealed class Piece
    {
        public Guid id;
        public Vector3 position;
        public Quaternion rotation;
        public List<Part?> parts = [];
        public Dictionary<string, int[]> counts = [];
        public Part? same;
        public object? anything;
        public string?[] words = [];
        public List<string> names = [];
        public long[]? numbers;

        [NonSerialized]
        public string model = "made anew";

        [Inject]
        public IBean? service;

        public bool Ready { get; set; }
    }

    [Fact]
    public void A_record_is_read_back_with_all_objects_that_it_refers_to()
    {
        var part = new FinePart { name = "hinge", mood = Mood.Calm, shine = 0.5f };
        var piece = new Piece
        {
            id = Guid.NewGuid(), position = new(1, 2, 3), rotation = new(0, 1, 0, 0), parts = [part, new Part(), null], same = part,
            counts = { ["a"] = [1, 2], ["b"] = [] }, anything = 7, words = ["x", null], numbers = [long.MaxValue], Ready = true,
            model = "not sent",
        };
        var bytes = BinarySerializer.Serialize<Piece>(piece);
        var copy = (Piece)BinarySerializer.Deserialize<Piece>(bytes)!;
        Assert.Equivalent(
            new { piece.id, piece.position, piece.rotation, piece.counts, piece.anything, piece.words, piece.numbers, piece.Ready },
            copy);
        Assert.Same(copy.parts[0], copy.same);
        Assert.Equal((0.5f, Mood.Calm, "hinge"), (((FinePart)copy.same!).shine, copy.same.mood, copy.same.name));
        Assert.Equal((3, null, "made anew"), (copy.parts.Count, copy.parts[2], copy.model));
        Assert.Equal(bytes, BinarySerializer.Serialize<Piece>(copy));
    }

    [Fact]
    public void Common_values_are_written_in_a_short_form()
    {
        var (a, b) = (Guid.NewGuid(), Guid.NewGuid());
        Assert.Equal(a, BinarySerializer.Deserialize<Guid>(BinarySerializer.Serialize<Guid>(a)));
        Assert.True(BinarySerializer.Serialize<Guid>(a).AsSpan().IndexOf(a.ToByteArray()) > 0);
        Dictionary<Guid, Guid> links = new() { [a] = b, [b] = a };
        Assert.Equal(
            links, BinarySerializer.Deserialize<Dictionary<Guid, Guid>>(BinarySerializer.Serialize<Dictionary<Guid, Guid>>(links)));
        Assert.Equal(
            new List<int> { 4, 5 }, BinarySerializer.Deserialize<List<int>>(BinarySerializer.Serialize<List<int>>(new List<int> { 4, 5 })));
        Assert.Null(BinarySerializer.Deserialize<Piece>(BinarySerializer.Serialize<Piece>(null)));
    }

    [Fact]
    public void Damaged_streams_and_unknown_types_are_refused()
    {
        var bytes = BinarySerializer.Serialize<Part>(new Part { name = "hinge" });
        for (var length = 0; length < bytes.Length; length++)
            Assert.ThrowsAny<Exception>(() => BinarySerializer.Deserialize<Part>(bytes[..length]));
        Assert.ThrowsAny<Exception>(() => BinarySerializer.Deserialize<Piece>(bytes));
        Assert.ThrowsAny<Exception>(() =>
            BinarySerializer.Deserialize<FinePart>(BinarySerializer.Serialize<FinePart>(new FinePart { shine = float.NaN })));
        Assert.ThrowsAny<InvalidCastException>(() => BinarySerializer.Serialize<Part>("text"));
    }

    [Fact]
    public void A_record_with_null_in_a_non_nullable_field_is_refused()
    {
        foreach (var damaged in new Piece[] { new() { parts = null! }, new() { names = ["x", null!] }, new() { names = null! } })
            Assert.Throws<InvalidDataException>(() => BinarySerializer.Deserialize<Piece>(BinarySerializer.Serialize<Piece>(damaged)));
    }

    [Fact]
    public void A_few_bytes_that_stand_for_millions_of_nulls_are_refused()
    {
        // A header, an array of texts with its length, as many gaps, and the end.
        byte[] length = [0x80, 0xF0, 0xFA, 0x02];
        byte[] stream = [0, 1, 0, 0, 0, 255, 255, 255, 255, 1, 0, 0, 0, 0, 0, 0, 0, 17, 1, 0, 0, 0, .. length, 14, .. length, 11];
        var before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Throws<InvalidDataException>(() => BinarySerializer.Deserialize<string[]>(stream));
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1_000_000);

        // Each byte claims a hit or a place that does not exist.
        var values = new RoomValues(new());
        values.Register(typeof(Guid), 9, id => ((Guid)id).ToByteArray(), bytes => new Guid(bytes));
        var none = values.Encode(Array.Empty<Guid>());
        Assert.Throws<WireException>(() => values.Decode([.. none[..^1], 1, 0]));
    }

    [Fact]
    public void A_changed_stream_gives_the_same_type_or_an_exception()
    {
        var piece = new Piece
        {
            parts = [new FinePart(), new Part { name = "x" }], counts = { ["a"] = [1, 2] }, words = ["y"], numbers = [1],
        };
        var bytes = BinarySerializer.Serialize<Piece>(piece);
        var random = new Random(3);
        var read = 0;
        for (var round = 0; round < 5000; round++)
        {
            var damaged = bytes.ToArray();
            for (var changes = random.Next(1, 4); changes > 0; changes--)
                damaged[random.Next(damaged.Length)] = (byte)random.Next(256);
            try
            {
                read += BinarySerializer.Deserialize<Piece>(damaged) is Piece ? 1 : 0;
            }
            catch (Exception exception) when (exception is not (OutOfMemoryException or InsufficientExecutionStackException))
            {
                // The stream was refused, as it should be.
            }
        }
        Assert.InRange(read, 1, 4999);
    }
}
