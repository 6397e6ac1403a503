namespace Drelan.SelectiveStrings;

/// <summary>Bosses.</summary>
public static class BossName
{
    public const string Vizuv = "Bosses/Vizuv";
}
