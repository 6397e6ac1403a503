using System.Numerics;

namespace Drelan.Kesh.Mission.PlayerFight;

/// <summary>
/// Shows on a figure what a fight does to it. Templates bring one along; every screen calls it for itself, where the blow is
/// worked out.
/// </summary>
public interface IFightLook
{
    /// <summary>A blow has landed.</summary>
    /// <param name="from">Where it came from; zero when nobody stands there.</param>
    void Suffer(Vector3 from);

    /// <summary>A shield or weapon has taken a part of the blow.</summary>
    /// <inheritdoc cref="Suffer"/>
    void Parry(Vector3 from);

    /// <summary>The dead body goes pale, and is not seen any more after that many seconds.</summary>
    void Leave(float seconds);
}
