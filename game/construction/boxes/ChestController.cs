using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Box;

/// <summary>On a chest, which everybody may open.</summary>
public sealed class ChestController : BoxController
{
    protected override List<InteractOptionData> InteractOptions() =>
        [new() { OptionName = InteractOptionName.OpenChest, IsAvailable = true, InteractionType = InteractionType.Chest, Callback = Open }];
}
