using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.TargetMark;

namespace Drelan.Kesh.Mission.UI;

/// <summary>The screen over the running game.</summary>
public interface ICommonGameUIController : IBean
{
    void Open();

    /// <summary>Closes whatever is open over the game and shows the controls again.</summary>
    void CloseAllScreens();

    /// <summary>Closes all screens and offers the resurrection.</summary>
    void OnPlayerDeath();

    void OnWeaponChanged(WeaponInfo? weaponInfo);

    Vector2 GetInventoryButtonPosition();

    /// <summary>Hides the default mark.</summary>
    void ClearMark();

    void AddTargetMark(TargetMarkContainer markContainer);

    void RemoveTargetMark(TargetMarkContainer markContainer);

    /// <summary>Shows the default mark there, with its distance in metres.</summary>
    void SetMarkPosition(Vector3 screenPoint, int distance);
}
