using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.CommonGameUI.InteractMenu;

/// <summary>Finds the buttons of the interaction options that are offered now, in the order of the menu.</summary>
public interface IInteractMenuController : IPostResolved
{
    InteractElementView? GetElementByInteractionType(InteractionType interactionType);

    List<KeyValuePair<InteractOptionData, InteractElementView>> GetElementListByInteractionType(InteractionType interactionType);
}
