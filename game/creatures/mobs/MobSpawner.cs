using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>A place in the land where a creature of one type lives.</summary>
public sealed class MobSpawner : Component, ISubBean
{
    [Inject] private readonly IMobManager mobManager = null!;

    private int spawnerHash;
    private bool hashReady;

    [SelectiveString("MobTypes")]
    public string MobType { get; set; } = "";

    /// <summary>
    /// The id of the spawner, the same for all players. It is made from the exact bits of x and z and from the type. Land that can be
    /// computed in several ways has to place spawners on exact fractions, such as quarters of a metre.
    /// </summary>
    public int GetSpawnerHash()
    {
        if (!hashReady)
            (spawnerHash, hashReady) = (HashOf(Transform.Position.X, Transform.Position.Z, MobType), true);
        return spawnerHash;
    }

    internal static int HashOf(float x, float z, string mobType) =>
        DrelanUtils.HashCodeCombine(StableHash.Of(x), StableHash.Of(z), StableHash.Of(mobType));

    protected override void OnStart()
    {
        SceneContext.Instance.InjectDependenciesTo(this);
        mobManager.RegisterMobSpawner(this);
    }

    protected override void OnDestroyed() => mobManager?.UnregisterMobSpawner(this);
}
