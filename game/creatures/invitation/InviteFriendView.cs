using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.InviteFriend;

/// <summary>Friends find the code in the menu of the game.</summary>
[Singleton]
public sealed class InviteFriendView : AbsentView, IInviteFriendView;
