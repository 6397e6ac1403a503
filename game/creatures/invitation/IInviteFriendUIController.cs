using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.InviteFriend;

public interface IInviteFriendUIController : IUIController, IBean;

/// <summary>Controls the panel for inviting friends. It has nothing to do, as the panel uses the controller of the game's menu.</summary>
[Singleton]
public sealed class InviteFriendUIController : BaseUIController, IInviteFriendUIController;
