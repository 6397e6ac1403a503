namespace Drelan.Kesh.Mission.MobManager;

/// <summary>
/// A feeler of somebody who walks: a trigger that notes whether anything firm is in it. Players are nothing to go round, and the
/// ground is not either.
/// </summary>
public sealed class SensorTrigger : Component
{
    private Collider volume = null!;

    public bool Triggered { get; set; }

    /// <summary>Forgets; the next physics step tells anew.</summary>
    /// <param name="isNeeded">One that nobody asks costs nothing.</param>
    public void ResetSensor(bool isNeeded = true) => (Triggered, volume.Enabled) = (false, isNeeded);

    protected override void OnCreated() => volume = SceneObject.Get<Collider>()!;

    protected override void OnTriggerStayed(Collider other)
    {
        if (!other.IsTrigger && other is not TerrainCollider && other.SceneObject.Tag != "Player")
            Triggered = true;
    }
}
