using System.Numerics;

namespace Drelan.Kesh.Mission.PlayerFight;

/// <summary>
/// Shows the effects of hits and death on a figure. The components for it are part of the templates. Every machine calls them for itself,
/// where it applies the damage.
/// </summary>
public interface IFightLook
{
    /// <summary>Shows that a hit has hurt the figure.</summary>
    /// <param name="from">Position of the attacker. Zero if there is none.</param>
    void ShowHit(Vector3 from);

    /// <summary>Shows that a shield or weapon has blocked a part of the hit.</summary>
    /// <inheritdoc cref="ShowHit"/>
    void ShowBlock(Vector3 from);

    /// <summary>Lets the dead body turn pale and hides it after a number of seconds.</summary>
    void ShowDeath(float seconds);
}
