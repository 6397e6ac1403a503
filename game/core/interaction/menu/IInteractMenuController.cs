using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.CommonGameUI.InteractMenu;

/// <summary>Finds the buttons of the options that are offered now, in their order.</summary>
public interface IInteractMenuController : IPostResolved
{
    InteractElementView? GetElementByInteractionType(InteractionType interactionType);

    List<KeyValuePair<InteractOptionData, InteractElementView>> GetElementListByInteractionType(InteractionType interactionType);
}
