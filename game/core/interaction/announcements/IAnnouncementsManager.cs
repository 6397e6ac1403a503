using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.CommonGameUI.Announcements;

/// <summary>
/// Shows texts that rise and fade, numbers of damage, and icons that fly to the bag. Texts have to be translated already. Screen
/// positions are in pixels. A long message that already fades doesn't count as visible: a new one takes its place.
/// </summary>
public interface IAnnouncementsManager : IBean
{
    /// <summary>Shows a message at a position on the screen. Does nothing while another message is visible.</summary>
    /// <param name="isCurved">Whether the text drifts to one side as it rises.</param>
    void ShowAnnouncement(string text, Color color, Vector3 screenPos, bool isCurved);

    /// <inheritdoc cref="ShowAnnouncement(string, Color, Vector3, bool)"/>
    void ShowAnnouncement(string text, Vector3 screenPos, bool isCurved);

    /// <summary>Shows a message in the middle of the screen. Does nothing while another message is visible.</summary>
    void ShowAnnouncement(string text, Color color);

    /// <inheritdoc cref="ShowAnnouncement(string, Color)"/>
    void ShowAnnouncement(string text);

    /// <summary>Shows an important message in the middle of the screen, as soon as the messages before it have ended.</summary>
    /// <param name="isStillTrue">Called when it is the message's turn. If false, the message is dropped.</param>
    void TellInTurn(string text, Color color, Func<bool> isStillTrue);

    /// <inheritdoc cref="TellInTurn(string, Color, Func{bool})"/>
    void TellInTurn(string text);

    /// <summary>Shows a message on an element. Does nothing while another message is visible or if the element is inactive.</summary>
    void ShowAnnouncement(string text, SceneObject holder, Color color, bool isCurved);

    /// <summary>Shows a number of damage. Any number of them can be visible at once.</summary>
    void ShowDamageAnnouncement(string text, Color color, Vector3 screenPos, bool isCritical);

    /// <param name="worldPoint">
    /// Where the item was picked up: a world position, or a screen position whose z is 0. Zero shows nothing.
    /// </param>
    void ShowInventoryItemAnnouncement(IItemInfo itemInfo, int count, Vector3 worldPoint);
}
