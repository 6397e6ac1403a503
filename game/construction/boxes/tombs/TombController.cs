using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Box;

/// <summary>On a tomb, which only who lies in it may open.</summary>
public sealed class TombController : BoxController
{
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;

    protected override Func<bool>? CanInteract() => () => GetBoxInstance()?.ownerId == playersIdManager.GetLocalPlayerId();

    protected override List<InteractOptionData> InteractOptions() =>
        [new() { OptionName = InteractOptionName.OpenTomb, IsAvailable = true, InteractionType = InteractionType.Tomb, Callback = Open }];
}
