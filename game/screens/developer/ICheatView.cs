/*
 * Lets the controller show its state on the developer's panel without knowing the panel's
 * elements. The setters only display what they are given.
 */
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.Cheats;

public interface ICheatView : IView
{
    void SetGameID(string text);

    void SetSpeedCheckmark(bool value);

    void SetHPCheckmark(bool value);

    void SetStaminaCheckmark(bool value);

    void SetBuildFreeCheckmark(bool value);

    void SetCraftFreeCheckmark(bool value);

    void SetSaveToPrefsCheckmark(bool value);

    void SetFpsCheckmark(bool value);

    void SetTeleportXZ(float x, float z);

    /// <param name="found">Whether the player can be taken to the character.</param>
    void SetForesterFound(bool found, bool updateLabelText);

    /// <inheritdoc cref="SetForesterFound"/>
    void SetCookFound(bool found, bool updateLabelText);

    /// <inheritdoc cref="SetForesterFound"/>
    void SetHunterFound(bool found, bool updateLabelText);

    /// <summary>
    /// Shows this character as searched for and the others as not. Null changes nothing.
    /// </summary>
    void NPCSearchStarted(string? npcType);

    /// <summary>
    /// Each flag says which mode is present, not which button to show.
    /// </summary>
    void SetModeButtons(bool hasOnline, bool hasOffline);
}
