using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Box;

/// <summary>Lets only its owner open a tomb.</summary>
public sealed class TombController : BoxController
{
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;

    protected override Func<bool>? CanInteract() => () => GetBoxInstance()?.ownerId == playersIdManager.GetLocalPlayerId();

    protected override List<InteractOptionData> InteractOptions() =>
        [new() { OptionName = InteractOptionName.OpenTomb, IsAvailable = true, InteractionType = InteractionType.Tomb, Callback = Open }];
}
