using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>A place in the land where a creature lives.</summary>
public sealed class MobSpawner : Component, ISubBean
{
    [Inject] private readonly IMobManager mobManager = null!;

    private int spawnerHash;
    private bool hashReady;

    public string MobType { get; set; } = "";

    /// <summary>
    /// Who it is, for all players alike: its kind and the bit patterns of its x and z. Land that is made in several ways has to
    /// put it on fractions that are exact, such as quarters of a metre.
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
