namespace Drelan.Kesh.Global.VFX;

/// <summary>The keys of effects that the code refers to.</summary>
public static class VisualEffectType
{
    public const string None = "None";

    /// <summary>The blood effect, which <see cref="IVFXManager.HideBlood"/> can turn off.</summary>
    public const string HitBlood = "Hit/Blood";
}
