using System.Numerics;
using static Drelan.Engine.LightSet;

namespace Drelan.Kesh.Content.Sky;

/// <summary>The lights of the land. Any two of them can be blended. The spirit world has a light like any other.</summary>
public static class LightSets
{
    public static readonly LightSet Day = new()
    {
        SunDirection = Direction(-112, 40),
        Sun = Linear("FFEBCB", 2.35f),
        Sky = Linear("A2C2E4", 0.92f),
        Ground = Linear("8E9468", 0.75f),
        Fog = Linear("BCD2D8", 0.92f),
        FogAtSun = Linear("F8ECD0", 1.2f),
        Zenith = Linear("5E9CCB", 1.15f),
        Horizon = Linear("D6E8E6", 1.15f),
        Cloud = Linear("FFFBF4", 1.9f),
        FogShape = new(0.0036f, 0.16f, 0, 0.0036f),
        DiscSize = 3,
        Fires = 2.2f,
        Grading = new()
        {
            Exposure = 1, Bloom = 0.1f, Saturation = 1.08f, Vignette = 0.35f,
            ShadowTint = new(-0.006f, 0.002f, 0.03f), HighlightTint = new(0.018f, 0.008f, -0.016f),
        },
    };

    public static readonly LightSet Dusk = new()
    {
        SunDirection = Direction(10, 9.5f),
        Sun = Linear("FF9350", 3.2f),
        Sky = Linear("8C92D0", 1.02f),
        Ground = Linear("6E5A78", 0.64f),
        Fog = Linear("A48CB0", 0.55f),
        FogAtSun = Linear("FFA468"),
        Zenith = Linear("34488C", 0.85f),
        Horizon = Linear("F4A58C", 0.95f),
        Cloud = Linear("F08E86", 0.95f),
        FogShape = new(0.008f, 0.2f, 0, 0.0042f),
        Stars = 0.3f,
        DiscSize = 3.4f,
        MoreClouds = 0.02f,
        Fires = 5,
        Grading = new()
        {
            Exposure = 1.18f, Bloom = 0.2f, Saturation = 1.14f, Vignette = 0.5f,
            ShadowTint = new(-0.004f, -0.002f, 0.05f), HighlightTint = new(0.03f, 0.006f, -0.02f),
        },
    };

    /// <summary>
    /// The light of the fight with Vizuv: a pale moon over a wine-red pond. Only warnings are orange, so that they stand out.
    /// </summary>
    public static readonly LightSet Wrath = Dusk with
    {
        SunDirection = Direction(-62, 24),
        Sun = Linear("D8F2E6", 1.9f),
        Sky = Linear("6A6CB4", 0.72f),
        Ground = Linear("4A3A66", 0.45f),
        Fog = Linear("54406E", 0.5f),
        FogAtSun = Linear("8C7AA6", 0.6f),
        Zenith = Linear("171634", 0.9f),
        Horizon = Linear("96405E", 0.7f),
        Cloud = Linear("5E3054", 0.55f),
        FogShape = new(0.012f, 0.2f, 0, 0.0062f),
        DiscSize = 8,
        Moon = 1,
        Stars = 0.7f,
        MoreClouds = 0.1f,
        Fires = 6,
    };

    public static readonly LightSet Night = new()
    {
        SunDirection = Direction(-48, 34),
        Sun = Linear("A4BCEC", 0.78f),
        Sky = Linear("5674B4", 1.02f),
        Ground = Linear("33405E", 0.9f),
        Fog = Linear("34507A", 0.5f),
        FogAtSun = Linear("5A7AAA", 0.45f),
        Zenith = Linear("10204A", 0.7f),
        Horizon = Linear("446492", 0.72f),
        Cloud = Linear("4A5F8C", 0.3f),
        FogShape = new(0.012f, 0.2f, 0, 0.0048f),
        Stars = 1,
        DiscSize = 3.2f,
        Moon = 1,
        Fires = 6.5f,
        Grading = new()
        {
            Exposure = 1.5f, Bloom = 0.3f, Saturation = 0.97f, Vignette = 0.5f,
            ShadowTint = new(-0.01f, 0.002f, 0.04f), HighlightTint = new(0.02f, 0.01f, -0.01f),
        },
    };

    /// <summary>The light of the spirit world: mist, a huge moon and pale fires. Only red keeps its colour.</summary>
    public static readonly LightSet Spirit = new()
    {
        SunDirection = Direction(-13, 24),
        Sun = Linear("BFE6FA", 1.9f),
        Sky = Linear("6C9CC4", 1),
        Ground = Linear("4A80A4", 2),
        Fog = Linear("6FA8BC", 0.36f),
        FogAtSun = Linear("C8F6FF", 0.6f),
        Zenith = Linear("0A1634", 0.55f),
        Horizon = Linear("5C9AB4", 0.48f),
        Cloud = Linear("3C6478", 0.25f),
        FogShape = new(0.018f, 0.34f, -0.2f, 0.0036f),
        Stars = 0.9f,
        DiscSize = 6.5f,
        MoreClouds = -0.3f,
        Moon = 1,
        Fires = 3.5f,
        Grading = new() { Exposure = 1.3f, Bloom = 0.16f, Saturation = 1, Vignette = 0.5f, ShadowTint = new(0, 0, 0.02f), Spirit = 1 },
    };

    /// <summary>
    /// The light of the spirit world in a thicket, where hardly any moonlight falls: pale mist glows between the trunks and lights the
    /// ground.
    /// </summary>
    public static readonly LightSet SpiritThicket = Spirit with
    {
        Sky = Linear("7CB4DC", 2.4f),
        Ground = Linear("4A8CAC", 2.6f),
        Fog = Linear("7CCCE2", 1),
        FogAtSun = Linear("C4F6FF", 1),
        Horizon = Linear("60B6D2", 0.7f),
        FogShape = new(0.046f, 0.36f, 0, 0.003f),
    };

    private static readonly (float Hour, LightSet Light)[] hours =
    [
        (0, Night), (4.3f, Night), (5.6f, Dusk), (7.4f, Day), (18, Day), (19.9f, Dusk), (21.4f, Night), (24, Night),
    ];

    /// <summary>Returns the light of the spirit world at a place.</summary>
    /// <param name="ground">Height of the ground on which the mist lies, in metres.</param>
    /// <param name="thicket">0 in the open, 1 in a thicket.</param>
    public static LightSet SpiritAt(float ground, float thicket)
    {
        var light = Blend(Spirit, SpiritThicket, thicket);
        return light with { FogShape = light.FogShape with { Z = light.FogShape.Z + ground } };
    }

    /// <summary>
    /// Returns the light of an hour in a thicket, where hardly any moonlight falls. The light from the sky and the ground keeps the colour
    /// of the hour, but is no weaker than by day. Otherwise, players could not see a wolf under spruces.
    /// </summary>
    /// <param name="light">The light of the hour in the open.</param>
    /// <param name="thicket">0 in the open, 1 in a thicket.</param>
    public static LightSet InThicket(LightSet light, float thicket)
    {
        return light with { Sky = Brighten(light.Sky, Day.Sky), Ground = Brighten(light.Ground, Day.Ground) };

        // Compares green alone, as woods reflect hardly any blue.
        Vector3 Brighten(Vector3 colour, Vector3 byDay) =>
            colour * Maths.Lerp(1, MathF.Max(1, byDay.Y / colour.Y), thicket);
    }

    /// <summary>Returns the light of an hour from 0 to 24, with the sun or the moon in its place in the sky.</summary>
    public static LightSet At(float hour)
    {
        var next = 1;
        while (next < hours.Length - 1 && hours[next].Hour < hour)
            next++;
        var ((from, before), (to, after)) = (hours[next - 1], hours[next]);
        var light = Blend(before, after, Maths.Between(from, to, hour));
        // Sun and moon replace each other while both are at their dimmest, so that players don't see the shadows turn round.
        var moonlit = hour is < 4.9f or > 20.7f;
        var edge = MathF.Min(MathF.Abs(hour - 4.9f), MathF.Abs(hour - 20.7f));
        var direction = moonlit ? MoonAt(hour) : SunAt(hour);
        var (risen, moon) = (Maths.SmoothStep(0, 0.5f, edge), moonlit ? 1 : 0);
        // Adapt the brightness as eyes do: a high sun is dimmed, so that meadows don't look pale, and the sky is brighter in the minutes
        // without sun and moon.
        var steep = MathF.Min(1, 0.62f / MathF.Max(direction.Y, 0.1f));
        var sky = Maths.Lerp(1.5f, 1, risen);
        return light with
        {
            SunDirection = direction, Sun = light.Sun * (risen * steep), Glow = risen, Moon = moon,
            Sky = light.Sky * sky, Ground = light.Ground * sky,
        };
    }

    // The sun moves from the east over the south to the west. It never stands so low that shadows get endless.
    private static Vector3 SunAt(float hour)
    {
        var share = Maths.Between(4.9f, 20.7f, hour);
        return Direction(60 + 240 * share, 7 + 48 * MathF.Sin(share * MathF.PI));
    }

    private static Vector3 MoonAt(float hour)
    {
        var share = Maths.Repeat(hour - 20.7f, 24) / 8.2f;
        return Direction(-80 + 100 * share, 24 + 22 * MathF.Sin(share * MathF.PI));
    }
}
