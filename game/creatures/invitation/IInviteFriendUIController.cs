using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.InviteFriend;

public interface IInviteFriendUIController : IUIController, IBean;

/// <summary>The menu of the game does all that the panel asks for.</summary>
[Singleton]
public sealed class InviteFriendUIController : BaseUIController, IInviteFriendUIController;
