using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.InviteFriend;

/// <summary>Shows the code with which friends can join.</summary>
public interface IInviteFriendView : IView
{
    /// <summary>Whether the screen shows a question, and not the code.</summary>
    bool IsAsking { get; }
}
