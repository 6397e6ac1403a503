namespace Drelan.Kesh.Global.VFX;

/// <summary>The keys of effects that the game itself knows.</summary>
public static class VisualEffectType
{
    public const string None = "None";

    /// <summary>Can be hidden, see <see cref="IVFXManager.HideBlood"/>.</summary>
    public const string HitBlood = "Hit/Blood";
}
