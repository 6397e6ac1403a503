/*
 * Refreshes three labels with game values at intervals. OnUpdate drives the slow check made in
 * PostResolved, which calls CheckComfort; that fills the labels one after another through Write.
 * All three share one StringBuilder, so a text must be finished before the next begins.
 */
using System.Globalization;
using System.Text;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.SlowUpdate;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.NPC;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>
/// Shows numbers for developers, such as the biome, the comfort and the used resources. It works only while it is visible.
/// </summary>
public sealed class DebugOverlay : Component, IPostResolved
{
    /// <summary>
    /// Each title carries its own line break, so the entries follow the heading without separators.
    /// The second value is the key for both the used amount and the limit.
    /// </summary>
    private static readonly (string Title, string Resource)[] resources =
    [
        ("\nGrass: ", "Items/Resources/Grass"), ("\nWood: ", "Items/Resources/Log"), ("\nStone :", "Items/Resources/Stone"),
        ("\nRope :", "Items/Resources/Rope"),
    ];

    private static readonly (string Title, string Kind)[] skills =
        [("\nWoodman skill: ", "NPC/Woodman"), ("\nCook skill: ", "NPC/Cook"), ("\nHunter skill: ", "NPC/Hunter")];

    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly ITerrainManager terrainManager = null!;
    [Inject] private readonly IColdManager coldManager = null!;
    [Inject] private readonly IHouseComfortManager houseComfortManager = null!;
    [Inject] private readonly INPCSkillManager npcSkillManager = null!;
    [Inject] private readonly IBuildingManager buildingManager = null!;

    private readonly StringBuilder stringBuilder = new();
    private SlowUpdateProc comfortCheckProc = null!;

    public Label ComfortLabel { get; set; } = null!;

    public Label BiomeLabel { get; set; } = null!;

    public Label ResourcesLabel { get; set; } = null!;

    public void PostResolved() => comfortCheckProc = new(CheckComfort, 1);

    protected override void OnUpdate() => comfortCheckProc.ProceedOnFixedUpdate();

    private void CheckComfort()
    {
        var player = playerManager.GetLocalPlayerPosition();
        // Gives the interpolated values below a decimal point, whatever the system's language.
        var invariant = CultureInfo.InvariantCulture;
        Write(BiomeLabel, text => text.Append(invariant, $"Biome: {terrainManager.BiomNum(player)}"));
        Write(ComfortLabel, text =>
        {
            // Up to two decimals and no trailing zeros: 3 gives "3" and 3.456 gives "3.46".
            text.Append(invariant, $"Player warmness: {coldManager.GetPlayerWarmness():0.##}");
            text.Append(invariant, $"\nComfort: {houseComfortManager.GetComfortLevelInPoint(player)}");
            foreach (var (title, kind) in skills)
                text.Append(title).Append(npcSkillManager.GetNPCSkillValue(kind));
        });
        // Each line reads used amount, slash, limit: 5 logs of 20 give "Wood: 5/20".
        Write(ResourcesLabel, text =>
        {
            text.Append("Resources used:");
            foreach (var (title, resource) in resources)
                text
                    .Append(title)
                    .Append(buildingManager.GetResourceUsedAmount(resource))
                    .Append('/')
                    .Append(buildingManager.GetResourceLimit(resource));
        });
    }

    /// <summary>
    /// Clears the shared builder before the callback writes, so nothing from the previous label
    /// remains. A callback must not call Write itself, as that would wipe its own text.
    /// </summary>
    private void Write(Label label, Action<StringBuilder> write)
    {
        write(stringBuilder.Clear());
        label.Text = stringBuilder.ToString();
    }
}
