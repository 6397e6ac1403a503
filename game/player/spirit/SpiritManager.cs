/*
 * Fades between light volumes when the local player changes world or walks into another biome.
 * SetActive and the repeated CheckBiome both pick a volume with FindVolume and pass it to Show,
 * which sets up the fade that OnUpdate then carries out. While currentVolume alone is set, nothing
 * fades; while newVolume is set too, the first loses weight and the second gains it. Bloom is
 * decided apart from this, from the graphics settings and the volumes noted at the start.
 */
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.SlowUpdate;
using Drelan.Kesh.Global.Performance;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.SpiritManager;

/// <summary>The light and colours of a world in some of its biomes.</summary>
/// <param name="BiomLayer">The biome layers for which the volume is used.</param>
public sealed record BiomVolume(Volume Volume, bool ForAllLayers, params int[] BiomLayer);

[Singleton]
[PostResolveDependency(typeof(ITerrainManager), typeof(IQualityManager))]
public sealed class SpiritManager : Component, ISpiritManager, IPostResolved
{
    /// <summary>How fast one volume fades into another, in weight per second.</summary>
    private const float ChangeVolumeSpeed = 5;

    [Inject] private readonly ITerrainManager terrainManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IQualityManager qualityManager = null!;

    /// <summary>
    /// Remembers which volumes may bloom, because SetBloom overwrites their own flag. Without it,
    /// bloom couldn't return after being switched off.
    /// </summary>
    private readonly HashSet<Volume> blooms = [];
    private SlowUpdateProc? slowUpdateProc;
    private WorldType activeWorldType;
    private Volume? currentVolume;
    private Volume? newVolume;
    private int currentBiomLayer = -1;

    public WorldType StartType { get; set; } = WorldType.Real;

    public IReadOnlyList<BiomVolume> RealVolumes { get; set; } = [];

    public IReadOnlyList<BiomVolume> SpiritVolumes { get; set; } = [];

    public void PostResolved()
    {
        // Only volumes of the real world ever bloom, and only those that are set to do so at the start.
        blooms.UnionWith(RealVolumes.Select(row => row.Volume).Where(volume => volume.Blooms));
        // Needs blooms to be filled already, since showing the first volume sets its bloom.
        SetActive(StartType);
        qualityManager.AddListener<QualityManager.QualityChangeEvent>(OnQuality, EventContextType.Scene);
        slowUpdateProc = new(CheckBiome, 1);
    }

    public WorldType GetActive() => activeWorldType;

    public void SetActive(WorldType worldType)
    {
        activeWorldType = worldType;
        // Where there is no biome, the number is negative and layer 0 is used, so that a change of
        // world still finds a volume. CheckBiome ignores such places instead.
        var layer = Math.Max(terrainManager.BiomNum(playerManager.GetLocalPlayerPosition()), 0);
        if (FindVolume(layer) is { } volume)
            Show(volume);
    }

    protected override void OnUpdate()
    {
        // Stands before the early return, as the biome has to be checked even when nothing fades.
        slowUpdateProc?.ProceedOnFixedUpdate();
        if (newVolume is null || currentVolume is null)
            return;
        // At 5 per second, a full fade takes 0.2 seconds; a frame of 0.02 seconds moves each
        // weight by 0.1.
        var step = ChangeVolumeSpeed * Engine.Clock.Delta;
        currentVolume.Weight = Math.Max(currentVolume.Weight - step, 0);
        newVolume.Weight = Math.Min(newVolume.Weight + step, 1);
        // Both weights must arrive, as they needn't do so together. If a new target replaces
        // another while the current volume is at 0.7, that one is gone after 0.14 seconds, but the
        // new one needs 0.2.
        if (currentVolume.Weight > 0 || newVolume.Weight < 1)
            return;
        currentVolume.SceneObject.SetActive(false);
        (currentVolume, newVolume) = (newVolume, null);
    }

    protected override void OnDestroyed() =>
        qualityManager?.RemoveListener<QualityManager.QualityChangeEvent>(OnQuality, EventContextType.Scene);

    /// <summary>
    /// The first matching row wins, so a row for all layers hides those after it. Null if none
    /// matches, and the callers then leave the volumes as they are.
    /// </summary>
    private Volume? FindVolume(int layer) => (activeWorldType == WorldType.Real ? RealVolumes : SpiritVolumes)
        .FirstOrDefault(row => row.ForAllLayers || row.BiomLayer.Contains(layer))?.Volume;

    private void Show(Volume volume)
    {
        // Compares with the volume being faded to, if there is one, so repeated requests don't
        // restart a fade.
        if (volume == (newVolume ?? currentVolume))
            return;
        // The very first volume appears at full weight, as there is nothing to fade from.
        if (currentVolume is null)
            Wake(currentVolume = volume, 1);
        else if (volume == currentVolume)
            // The player has turned back during a fade: swap the two volumes and continue from the current weights.
            (currentVolume, newVolume) = (newVolume!, currentVolume);
        else
        {
            // The abandoned target is switched off at once, since OnUpdate handles just two
            // volumes and would leave it lit.
            if (newVolume is not null)
                Wake(newVolume, 0).SceneObject.SetActive(false);
            Wake(newVolume = volume, 0);
        }
    }

    private Volume Wake(Volume volume, float weight)
    {
        volume.SceneObject.SetActive(true);
        volume.Weight = weight;
        SetBloom(volume);
        return volume;
    }

    private void CheckBiome()
    {
        var layer = terrainManager.BiomNum(playerManager.GetLocalPlayerPosition());
        // Keeps the last known layer where there is no biome, so the light doesn't change there.
        if (layer < 0 || layer == currentBiomLayer)
            return;
        currentBiomLayer = layer;
        if (FindVolume(layer) is { } volume)
            Show(volume);
    }

    private void OnQuality(QualityManager.QualityChangeEventParameters parameters)
    {
        foreach (var row in RealVolumes.Concat(SpiritVolumes))
            SetBloom(row.Volume);
    }

    /// <summary>
    /// Needs both the player's graphics settings and the volume's own flag from the start.
    /// </summary>
    private void SetBloom(Volume volume) => volume.Blooms = qualityManager.GetGraphicsConfig().AllowBloom && blooms.Contains(volume);
}
