using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.CommonGameUI.Announcements;

/// <summary>
/// Texts that float up and fade, numbers of damage, and icons that fly to the bag. Texts are already translated; screen
/// positions are pixels.
/// </summary>
public interface IAnnouncementsManager : IBean
{
    /// <summary>Shows a message, unless one is still seen: then it is dropped.</summary>
    /// <param name="isCurved">Drifts to one side as it rises.</param>
    void ShowAnnouncement(string text, Color color, Vector3 screenPos, bool isCurved);

    /// <inheritdoc cref="ShowAnnouncement(string, Color, Vector3, bool)"/>
    void ShowAnnouncement(string text, Vector3 screenPos, bool isCurved);

    /// <summary>Shows a message in the middle of the screen.</summary>
    void ShowAnnouncement(string text, Color color);

    /// <inheritdoc cref="ShowAnnouncement(string, Color)"/>
    void ShowAnnouncement(string text);

    /// <summary>Shows a message that must not be missed in the middle of the screen, when those before it are over.</summary>
    void TellInTurn(string text);

    /// <summary>Shows a message on an element.</summary>
    void ShowAnnouncement(string text, SceneObject holder, Color color, bool isCurved);

    /// <summary>Any number of these are seen at once.</summary>
    void ShowDamageAnnouncement(string text, Color color, Vector3 screenPos, bool isCritical);

    /// <param name="worldPoint">Where it was picked up, or a screen position with 0 as its third part. Zero shows nothing.</param>
    void ShowInventoryItemAnnouncement(IItemInfo itemInfo, int count, Vector3 worldPoint);
}
