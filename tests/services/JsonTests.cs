using System.Numerics;
using Drelan.Kesh.Global.JSON;

namespace Drelan.Kesh.Tests.Services;

public sealed class JsonTests
{
    private const string Here = "Drelan.Kesh.Tests.Services.JsonTests";

    private static readonly JSONSerializer json = new();

    public enum Biome { Meadows, Ponds = 10 }

    [Flags]
    public enum Sides { None = 0, Left = 1, Right = 2, Both = 3, Top = 4 }

    public class Creature
    {
        public string Name = "unnamed";
        public int Health = 7;
        [SerializeField] private float speed = 0.1f;
        [NotSerialized] public int Seen = 3;
        public Action? Died;
        private int secret = 1;

        public int Sum => Seen + secret;

        public float Speed { get => speed; set => speed = value; }
    }

    public sealed class Wolf : Creature
    {
        public Vector3 Den = new(1, 2.5f, -3);
    }

    public sealed class Pack
    {
        public Creature? Leader;
        public List<int> Ages = [1, 2, 3];
        public ISet<string> Calls = new HashSet<string>();
        public Dictionary<int, Biome> Homes = [];
        public int? Rank;
        public List<int>? Copy;
        public IReadOnlyList<string> Enemies = [];

        public Biome Biome { get; init; }
    }

    public readonly record struct Spot(int X, float Y);

    public static TheoryData<object?, string> Forms => new()
    {
        { null, "null" },
        { true, """{"$content":true,"$type":"System.Boolean"}""" },
        { 5, """{"$content":5,"$type":"System.Int32"}""" },
        { 5f, """{"$content":5.0,"$type":"System.Single"}""" },
        { 0.1f, """{"$content":0.1,"$type":"System.Single"}""" },
        { -1234.5678f, """{"$content":-1234.568,"$type":"System.Single"}""" },
        { 0.00012f, """{"$content":0.00012,"$type":"System.Single"}""" },
        { 9999999f, """{"$content":9999999.0,"$type":"System.Single"}""" },
        { 1e-8f, """{"$content":1E-08,"$type":"System.Single"}""" },
        { float.NegativeInfinity, """{"$content":-Infinity,"$type":"System.Single"}""" },
        { float.NaN, """{"$content":NaN,"$type":"System.Single"}""" },
        { float.MaxValue, """{"$content":3.40282346638529E+38,"$type":"System.Single"}""" },
        { 1.5e300, """{"$content":1.5E+300,"$type":"System.Double"}""" },
        { long.MinValue, """{"$content":-9223372036854775808,"$type":"System.Int64"}""" },
        { ulong.MaxValue, """{"$content":18446744073709551615,"$type":"System.UInt64"}""" },
        { "é \"q\" \\ \0\a\b\f\n\r\t/", """{"$content":"\u00e9 \"q\" \\ \0\a\b\f\n\r\t/","$type":"System.String"}""" },
        { new DateTime(2026, 6, 1, 12, 0, 0, 5, DateTimeKind.Utc),
            """{"$content":"2026-06-01T12:00:00.0050000Z","$type":"System.DateTime"}""" },
        { new Guid("00112233-4455-6677-8899-AABBCCDDEEFF"),
            """{"$content":"00112233-4455-6677-8899-aabbccddeeff","$type":"System.Guid"}""" },
        { Biome.Ponds, $$"""{"$content":"Ponds","$type":"{{Here}}+Biome"}""" },
        { Sides.Left | Sides.Top, $$"""{"$content":"Left,Top","$type":"{{Here}}+Sides"}""" },
        { Sides.None, $$"""{"$content":"","$type":"{{Here}}+Sides"}""" },
        { new[] { 1, 2 }, """{"$content":[1,2],"$type":"System.Int32[]"}""" },
        { new List<string> { "a" }, """{"$content":["a"],"$type":"System.Collections.Generic.List`1[[System.String, System]]"}""" },
        { new Dictionary<string, int> { ["a"] = 1 },
            """{"a":1,"$type":"System.Collections.Generic.Dictionary`2[[System.String, System],[System.Int32, System]]"}""" },
        { new Dictionary<Biome, int> { [Biome.Ponds] = 1 },
            $$"""{"Ponds":1,"$type":"System.Collections.Generic.Dictionary`2[[{{Here}}+Biome, Kesh],[System.Int32, System]]"}""" },
        { new Dictionary<int, int> { [4] = 1 },
            """{"$content":[{"Key":4,"Value":1}],"$type":"System.Collections.Generic.Dictionary`2[[System.Int32, System],[System.Int32, System]]"}""" },
        { new Dictionary<string, int>(),
            """{"$type":"System.Collections.Generic.Dictionary`2[[System.String, System],[System.Int32, System]]"}""" },
        // A key that a player has chosen must not be taken for the record's type.
        { new Dictionary<string, string> { ["$type"] = "x" },
            """{"$content":[{"Key":"$type","Value":"x"}],"$type":"System.Collections.Generic.Dictionary`2[[System.String, System],[System.String, System]]"}""" },
        { new Vector3(1, 2.5f, -3), """{"x":1.0,"y":2.5,"z":-3.0,"$type":"System.Numerics.Vector3"}""" },
        { new Color(1, 0, 0.5f), """{"r":1.0,"g":0.0,"b":0.5,"a":1.0,"$type":"Drelan.Engine.Color"}""" },
        { new Spot(3, 0.25f), $$"""{"X":3,"Y":0.25,"$type":"{{Here}}+Spot"}""" },
    };

    [Theory]
    [MemberData(nameof(Forms), DisableDiscoveryEnumeration = true)]
    public void Every_kind_of_value_is_written_in_its_fixed_form_and_read_back(object? value, string text)
    {
        Assert.Equal(text, json.Serialize(value));
        if (value is not -1234.5678f)
            Assert.Equal(value, json.Deserialize(text));
        Assert.Equal(value?.GetType(), json.Deserialize(text)?.GetType());
    }

    [Fact]
    public void A_record_keeps_its_members_types_and_shared_parts()
    {
        var pack = new Pack { Leader = new Wolf { Name = "Grey", Speed = 2 }, Ages = [4, 5, 6], Homes = { [1] = Biome.Ponds },
            Biome = Biome.Ponds, Enemies = ["bear"] };
        pack.Calls.Add("awoo");
        pack.Copy = pack.Ages;
        var text = json.Serialize(pack);
        Assert.Equal(
            $$"""{"Leader":{"Den":{"x":1.0,"y":2.5,"z":-3.0},"Name":"Grey","Health":7,"speed":2.0,"$type":"{{Here}}+Wolf"}"""
            + ""","Ages":{"$content":[4,5,6],"$id":"2"},"Calls":{"$content":["awoo"],"$type":"System.Collections.Generic.HashSet`1[[System.String, System]]"}"""
            + $$""","Homes":[{"Key":1,"Value":"Ponds"}],"Rank":null,"Copy":{"$ref":"2"}"""
            + $$""","Enemies":{"$content":["bear"],"$type":"System.Collections.Generic.List`1[[System.String, System]]"},"Biome":"Ponds","$type":"{{Here}}+Pack"}""",
            text);
        var read = Assert.IsType<Pack>(json.Deserialize(text));
        Assert.Equal(("Grey", 2f), (Assert.IsType<Wolf>(read.Leader).Name, read.Leader.Speed));
        Assert.Same(read.Ages, read.Copy);
        Assert.Equal(["bear"], read.Enemies);
        Assert.Equal(text, json.Serialize(read));
    }

    [Fact]
    public void Missing_unknown_or_wrong_values_do_not_affect_others()
    {
        var pack = json.Deserialize<Pack>("""
            { // by hand
              "Ages": [9, "x"], "Nobody": {"deep": [1]}, "Rank": "high", /* and
              more */ "Homes": [{"Key":1,"Value":"Nowhere"},{"Key":2,"Value":10}],
              "Leader": {"Name": null, "Health": 3.0, "speed": 1, "$type": "System.Diagnostics.Process"}
            }
            """)!;
        Assert.Equal([9, 2, 3], pack.Ages);
        Assert.Equal([new(2, Biome.Ponds)], pack.Homes);
        Assert.Null(pack.Rank);
        Assert.Null(pack.Leader);
        var creature = json.Deserialize<Creature>("""{"Health":3.0,"Seen":9,"secret":5}""")!;
        Assert.Equal((3, 3 + 1, "unnamed"), (creature.Health, creature.Sum, creature.Name));
        Assert.Equal(5L, json.Deserialize("5"));
        Assert.Null(json.Deserialize("""{"$content":5,"$type":"System.Int32[x"}"""));
        Assert.Equal(256, json.Deserialize<int>("""{"Type":"System.Int32","Data":256}"""));
    }

    [Theory]
    [InlineData("", "Unexpected end of input")]
    [InlineData("""{"a":1""", "Unexpected end of input when parsing an object")]
    [InlineData("""{"a":1 "b":2}""", "No closing } for object")]
    [InlineData("12x", "Bad Int64 format with 12x")]
    [InlineData("\"\\q\"", "The escape sequence")]
    [InlineData("\"open", "No closing")]
    [InlineData("1 2", "Unexpected text")]
    public void Malformed_text_throws_and_names_the_problem(string text, string problem) =>
        Assert.StartsWith(problem, Assert.Throws<FormatException>(() => json.Deserialize(text)).Message);

    [Fact]
    public void Too_deep_nesting_is_refused()
    {
        Assert.Throws<FormatException>(() => json.Deserialize(new string('[', 100_000)));
    }
}
