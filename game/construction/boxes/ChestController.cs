/*
 * Fills a chest's interaction menu with one option, available without any check, whose callback is
 * the inherited Open.
 */
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Box;

/// <summary>Lets everybody open a chest.</summary>
public sealed class ChestController : BoxController
{
    protected override List<InteractOptionData> InteractOptions() =>
        [new() { OptionName = InteractOptionName.OpenChest, IsAvailable = true, InteractionType = InteractionType.Chest, Callback = Open }];
}
