using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.InviteFriend;

/// <summary>Shows the code by which friends join.</summary>
public interface IInviteFriendView : IView;
