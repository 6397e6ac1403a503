using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;

namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>Announces who has entered the world, who has left it, and if friends can't see all of the host's world.</summary>
[Singleton]
[PostResolveDependency]
public sealed class FriendNews : Component, IPostResolved, IInRoomTarget
{
    [Inject] private readonly IAnnouncementsManager announcementsManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private bool hasToldOfSpace;

    public void PostResolved() => Engine.Rooms.AddTarget(this);

    public void OnPlayerEntered(RoomPlayer player) => Tell("FRIEND CAME", player, isHere: true);

    public void OnPlayerLeft(RoomPlayer player) => Tell("FRIEND LEFT", player, isHere: false);

    protected override void OnUpdate()
    {
        if (hasToldOfSpace || Engine.Rooms.CurrentRoom is not { IsIncomplete: true })
            return;
        hasToldOfSpace = true;
        announcementsManager.TellInTurn(localizationManager.Translate("SERVER FULL"));
    }

    protected override void OnDestroyed() => Engine.Rooms.RemoveTarget(this);

    private void Tell(string key, RoomPlayer player, bool isHere)
    {
        // A host who closes his world knows that everybody leaves.
        if (Engine.Rooms.CurrentRoom is not { IsOpen: true })
            return;
        // After a lost connection, all friends leave and come back at once.
        announcementsManager.TellInTurn(
            localizationManager.Fill(key, player.Nickname), Theme.Honey,
            () => Engine.Rooms.Players.Values.Any(other => other.UserId == player.UserId) == isHere);
    }
}
