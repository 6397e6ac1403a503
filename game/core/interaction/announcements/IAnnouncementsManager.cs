using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.CommonGameUI.Announcements;

/// <summary>Short messages over the game, and the icons of what is picked up. Texts come translated; places are screen pixels.</summary>
public interface IAnnouncementsManager : IBean
{
    /// <summary>Shows a message, unless one is on the screen.</summary>
    void ShowAnnouncement(string text, Color color, Vector3 screenPos, bool isCurved);

    void ShowAnnouncement(string text, Vector3 screenPos, bool isCurved);

    void ShowAnnouncement(string text, Color color);

    void ShowAnnouncement(string text);

    /// <param name="holder">The element it is shown on.</param>
    void ShowAnnouncement(string text, SceneObject holder, Color color, bool isCurved);

    void ShowDamageAnnouncement(string text, Color color, Vector3 screenPos, bool isCritical);

    /// <summary>Lets icons fly to the inventory button.</summary>
    /// <param name="worldPoint">Where it was picked up: a place on the screen when its z is 0; nothing is shown for zero.</param>
    void ShowInventoryItemAnnouncement(IItemInfo itemInfo, int count, Vector3 worldPoint);
}
