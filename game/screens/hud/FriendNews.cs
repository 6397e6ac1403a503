using System.Globalization;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;

namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>Announces who has entered the world, and who has left it.</summary>
[Singleton]
[PostResolveDependency]
public sealed class FriendNews : Component, IPostResolved, IInRoomTarget
{
    [Inject] private readonly IAnnouncementsManager announcementsManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    public void PostResolved() => Engine.Rooms.AddTarget(this);

    public void OnPlayerEntered(RoomPlayer player) => Tell("FRIEND CAME", player);

    public void OnPlayerLeft(RoomPlayer player) => Tell("FRIEND LEFT", player);

    protected override void OnDestroyed() => Engine.Rooms.RemoveTarget(this);

    private void Tell(string key, RoomPlayer player)
    {
        // A host who closes his world knows that everybody leaves.
        if (Engine.Rooms.CurrentRoom is { IsOpen: true })
            announcementsManager.TellInTurn(
                string.Format(CultureInfo.InvariantCulture, localizationManager.Translate(key), player.Nickname), Theme.Honey);
    }
}
