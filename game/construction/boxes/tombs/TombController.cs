using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Box;

/// <summary>Lets only its owner open a tomb. As a spirit, he can't: he has to come back to life and return for his belongings.</summary>
public sealed class TombController : BoxController
{
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;

    protected override Func<bool>? CanInteract() => () =>
        GetBoxInstance()?.ownerId == playersIdManager.GetLocalPlayerId() && playerManager.GetLocalPlayer()?.IsSpirit() != true;

    protected override List<InteractOptionData> InteractOptions() =>
        [new() { OptionName = InteractOptionName.OpenTomb, IsAvailable = true, InteractionType = InteractionType.Tomb, Callback = Open }];
}
