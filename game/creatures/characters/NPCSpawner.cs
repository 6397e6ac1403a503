using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Sources;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>A place in the land where a character can appear. He faces in the same direction as this object.</summary>
public sealed class NPCSpawner : Component, ISubBean
{
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly ITerrainManager terrainManager = null!;
    [Inject] private readonly INPCManager npcManager = null!;

    private int? hash;

    [SelectiveString("NPCNames")]
    public string NPCType { get; set; } = "";

    /// <summary>Whether the character appears at once, instead of only when he is searched for.</summary>
    public bool SpawnAtStart { get; set; }

    public NPCWorldLayer WorldLayer { get; set; } = NPCWorldLayer.Everywhere;

    /// <summary>The biome layers in which the character can appear. Empty means all.</summary>
    public IReadOnlyList<int> BiomeIndices { get; set; } = [];

    /// <summary>The id of the character who comes from here, the same for all players.</summary>
    public int GetSpawnerHash() => hash ??= IdOf(NPCType, Transform.Position);

    /// <summary>
    /// The id of a character who comes from this place. It is made from whole metres, as the last digits of a position can differ between
    /// processors.
    /// </summary>
    internal static int IdOf(string npcType, Vector3 place) =>
        PositionId.Of(MathF.Round(place.X), MathF.Round(place.Z), StableHash.Of(npcType));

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
        NPCWorldLayer.YavOnly => player is { IsLiving: true },
        NPCWorldLayer.NavOnly => player?.IsSpirit() == true,
        _ => true,
    };
}
