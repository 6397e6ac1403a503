namespace Drelan.SelectiveStrings;

/// <summary>Content tags of the bosses.</summary>
public static class BossName
{
    public const string Vizuv = "Bosses/Vizuv";
}
