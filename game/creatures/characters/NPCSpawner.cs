using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Sources;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>A place of the land where a character can be found. It faces as he will.</summary>
public sealed class NPCSpawner : Component, ISubBean
{
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly ITerrainManager terrainManager = null!;
    [Inject] private readonly INPCManager npcManager = null!;

    private int? hash;

    public string NPCType { get; set; } = "";

    /// <summary>He is there from the start; otherwise only once he is searched for.</summary>
    public bool SpawnAtStart { get; set; }

    public NPCWorldLayer WorldLayer { get; set; } = NPCWorldLayer.Everywhere;

    /// <summary>The layers of the land in which he can be met; none means all.</summary>
    public IReadOnlyList<int> BiomeIndices { get; set; } = [];

    /// <summary>
    /// The id of the character that comes from here, the same for all players: whole metres, since not all processors turn a camp
    /// to the last bit alike.
    /// </summary>
    public int GetSpawnerHash() =>
        hash ??= PositionId.Of(MathF.Round(Transform.Position.X), MathF.Round(Transform.Position.Z), StableHash.Of(NPCType));

    public bool CanBeSpawned() => IsSeenFrom(playerManager.GetLocalPlayer())
        && (BiomeIndices.Count == 0 || BiomeIndices.Contains(terrainManager.BiomNum(Transform.Position)));

    protected override void OnStart()
    {
        SceneContext.Instance.InjectDependenciesTo(this);
        npcManager.RegisterNPCSpawner(this, SpawnAtStart);
    }

    protected override void OnDestroyed()
    {
        if (npcManager.IsAlive())
            npcManager.UnregisterNPCSpawner(this);
    }

    private bool IsSeenFrom(NetworkPlayer? player) => WorldLayer switch
    {
        NPCWorldLayer.YavOnly => player is not null && !player.IsSpirit() && !player.IsDead(),
        NPCWorldLayer.NavOnly => player?.IsSpirit() == true,
        _ => true,
    };
}
