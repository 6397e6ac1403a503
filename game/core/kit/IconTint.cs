namespace Drelan.Kesh.Common.Kit;

/// <summary>The upper and the lower colour of an icon. They show what a thing is made of.</summary>
public readonly record struct IconTint(Color Top, Color Bottom)
{
    /// <summary>All tints, by the names that the content uses.</summary>
    public static IReadOnlyDictionary<string, IconTint> All { get; } = new Dictionary<string, IconTint>
    {
        ["wood"] = Of("D9A66B", "9A6638"),
        ["stone"] = Of("C9CCC6", "83898A"),
        ["leaf"] = Of("B5CC6A", "6E8F3B"),
        ["red"] = Of("E8705A", "B33426"),
        ["cream"] = Of("F6EBD0", "CDB88F"),
        ["meat"] = Of("E9A184", "B45A45"),
        ["honey"] = Of("F5CB6A", "C98828"),
        ["frost"] = Of("B7D6E2", "6F9DB5"),
        ["hide"] = Of("D8B48A", "9C7048"),
        ["gem"] = Of("E58AA0", "A63C62"),
        ["spirit"] = Of("C9BEE8", "7F6DB3"),
        ["iron"] = Of("AEB6BA", "5F686D"),
        ["clay"] = Of("D98F63", "9C5433"),
        ["bone"] = Of("F1E7CF", "B9A887"),
        // Nearly white, for images that set their own colour.
        ["dyed"] = Of("FFFFFF", "D4D0C8"),
        ["night"] = Of("7C86A8", "434B6B"),
    };

    private static IconTint Of(string top, string bottom) => new(Color.Hex(top), Color.Hex(bottom));
}
