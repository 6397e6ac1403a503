namespace Drelan.Kesh.Content.Puppets;

/// <summary>The figures of wild four-legged animals, dogs and cats.</summary>
public static class Animals
{
    public static readonly Animal Moose = new("Moose", new()
    {
        Height = 1.75f, Length = 1.25f, HalfWidth = 0.17f, Rump = 0.29f, Belly = 0.31f, Chest = 0.37f, NeckRadius = 0.19f,
        NeckLength = 0.50f, NeckAngle = 32, LegRadius = 0.070f, HeadWidth = 0.115f, HeadHeight = 0.13f, Snout = 0.36f,
        SnoutWidth = 0.085f, SnoutHeight = 0.095f, Drop = 0.10f, Ears = EarKind.Leaf, EarLength = 0.24f,
        Tail = TailKind.Puff, TailLength = 0.05f, Tuck = 0.04f,
        Traits = Traits.Hooves | Traits.PalmedAntlers | Traits.Bell | Traits.PaleLegs,
    }, "#5d4433", "#4a3628", "#8f7a62", "#3c2b21");

    public static readonly Animal Deer = new("Deer", new()
    {
        Height = 1.15f, Length = 0.88f, HalfWidth = 0.105f, Rump = 0.17f, Belly = 0.175f, Chest = 0.20f, NeckRadius = 0.085f,
        NeckLength = 0.46f, NeckAngle = 58, LegRadius = 0.038f, HeadWidth = 0.072f, HeadHeight = 0.076f, Snout = 0.15f,
        SnoutWidth = 0.036f, SnoutHeight = 0.038f, Drop = 0.030f, Ears = EarKind.Leaf, EarLength = 0.15f,
        Tail = TailKind.Puff, TailLength = 0.055f, Traits = Traits.Hooves | Traits.Antlers | Traits.Bib,
    }, "#a8683a", "#8a5430", "#e6d2ac", "#5d3a24");

    public static readonly Animal Boar = new("Boar", new()
    {
        Height = 0.85f, Length = 0.68f, HalfWidth = 0.115f, Rump = 0.20f, Belly = 0.235f, Chest = 0.27f, NeckRadius = 0.17f,
        NeckLength = 0.16f, NeckAngle = -6, LegRadius = 0.043f, HeadWidth = 0.125f, HeadHeight = 0.135f, Snout = 0.20f,
        SnoutWidth = 0.060f, SnoutHeight = 0.060f, Drop = 0.055f, Ears = EarKind.Pointed, EarLength = 0.13f,
        Tail = TailKind.Tufted, TailLength = 0.16f, Tuck = 0,
        Traits = Traits.Hooves | Traits.Ridge | Traits.Tusks | Traits.SnoutDisc | Traits.Socks,
    }, "#6b4c3a", "#3a2a22", "#8a6a52", "#33241d");

    public static readonly Animal Wolf = new("Wolf", new()
    {
        Height = 0.84f, Length = 0.74f, HalfWidth = 0.095f, Rump = 0.135f, Belly = 0.14f, Chest = 0.18f, NeckRadius = 0.115f,
        NeckLength = 0.24f, NeckAngle = 30, LegRadius = 0.036f, HeadWidth = 0.088f, HeadHeight = 0.086f, Snout = 0.150f,
        SnoutWidth = 0.038f, SnoutHeight = 0.038f, Drop = 0.024f, EarLength = 0.115f, TailLength = 0.48f,
        Traits = Traits.Mane | Traits.Cheeks | Traits.PaleLegs, Iris = 0xf2b632,
    }, "#7d8086", "#4d5056", "#bdbab4", "#484b52");

    public static readonly Animal Fox = new("Fox", new()
    {
        Height = 0.46f, Length = 0.44f, HalfWidth = 0.058f, Rump = 0.080f, Belly = 0.080f, Chest = 0.095f,
        NeckRadius = 0.060f, NeckLength = 0.15f, NeckAngle = 38, LegRadius = 0.021f, HeadWidth = 0.062f, HeadHeight = 0.058f,
        Snout = 0.092f, SnoutWidth = 0.021f, SnoutHeight = 0.021f, Drop = 0.016f, EarLength = 0.095f, TailLength = 0.42f,
        Traits = Traits.Cheeks | Traits.Socks | Traits.Bib, Iris = 0xe39a2c,
    }, "#d9702a", "#b95a20", "#f6ead6", "#3a241c");

    public static readonly Animal Hare = new("Hare", new()
    {
        Height = 0.30f, Length = 0.22f, HalfWidth = 0.045f, Rump = 0.085f, Belly = 0.078f, Chest = 0.066f,
        NeckRadius = 0.040f, NeckLength = 0.085f, NeckAngle = 48, LegRadius = 0.017f, HeadWidth = 0.046f,
        HeadHeight = 0.046f, Snout = 0.034f, SnoutWidth = 0.022f, SnoutHeight = 0.022f, Drop = 0.010f, Ears = EarKind.Long,
        EarLength = 0.17f, Tail = TailKind.Puff, TailLength = 0.035f,
    }, "#a48a6c", "#8a7050", "#f0e8da", "#3a2c22");

    private static readonly AnimalShape dog = new()
    {
        Height = 0.56f, Length = 0.48f, HalfWidth = 0.072f, Rump = 0.10f, Belly = 0.105f, Chest = 0.125f,
        NeckRadius = 0.080f, NeckLength = 0.18f, NeckAngle = 50, LegRadius = 0.028f, HeadWidth = 0.075f, HeadHeight = 0.074f,
        Snout = 0.090f, SnoutWidth = 0.034f, SnoutHeight = 0.033f, Drop = 0.022f, Ears = EarKind.Hanging, EarLength = 0.11f,
        Tail = TailKind.Curled, TailLength = 0.24f, Traits = Traits.Bib | Traits.PaleLegs | Traits.Cheeks,
    };

    private static readonly AnimalShape cat = new()
    {
        Height = 0.32f, Length = 0.30f, HalfWidth = 0.042f, Rump = 0.062f, Belly = 0.062f, Chest = 0.064f,
        NeckRadius = 0.040f, NeckLength = 0.095f, NeckAngle = 46, LegRadius = 0.017f, HeadWidth = 0.054f,
        HeadHeight = 0.048f, Snout = 0.022f, SnoutWidth = 0.022f, SnoutHeight = 0.018f, Drop = 0.012f, EarLength = 0.060f,
        Tail = TailKind.Thin, TailLength = 0.34f, Traits = Traits.Cheeks | Traits.Bib, Iris = 0x9ad14a,
    };

    /// <summary>A red dog with a curled tail.</summary>
    public static readonly Animal RedDog = new("RedDog", dog, "#c98f4e", "#8a5a30", "#f6ecd8", "#7a4d2a");

    /// <summary>A shepherd's dog with pointed ears and a bushy tail.</summary>
    public static readonly Animal GreyDog = new(
        "GreyDog",
        dog with { Height = 0.62f, Length = 0.54f, Ears = EarKind.Pointed, EarLength = 0.09f, Tail = TailKind.Bushy, TailLength = 0.34f,
            Snout = 0.11f },
        "#6f6a64", "#3f3b38", "#d9cfbc", "#37322f");

    /// <summary>A small white dog with spots.</summary>
    public static readonly Animal WhiteDog = new(
        "WhiteDog", dog with { Height = 0.42f, Length = 0.38f, NeckLength = 0.14f, EarLength = 0.13f,
            TailLength = 0.18f }, "#efe6d6", "#b98d5c", "#ffffff", "#6b4a30");

    public static readonly Animal GreyCat = new("GreyCat", cat, "#6f6a66", "#4a4643", "#f2eee6", "#3d3936");

    public static readonly Animal GingerCat = new("GingerCat", cat with { Iris = 0x6fb7d6, TailLength = 0.30f }, "#cf8440", "#a8612a",
        "#fbf0dc", "#9c5a28");
}
