using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>A sensor of a walking creature: a trigger that notices solid objects, except players and the terrain.</summary>
public sealed class SensorTrigger : Component
{
    private Collider volume = null!;

    public bool Triggered { get; set; }

    /// <summary>Whether the sensor notices players too, except the local one. Pets run to him, and have to get round his friends.</summary>
    public bool NoticesFriends { get; set; }

    /// <summary>Forgets what the sensor has noticed. The next physics step checks again.</summary>
    /// <param name="isNeeded">Whether the sensor is used now. If not, it is switched off to save time.</param>
    public void ResetSensor(bool isNeeded = true) => (Triggered, volume.Enabled) = (false, isNeeded);

    protected override void OnCreated() => volume = SceneObject.Get<Collider>()!;

    protected override void OnTriggerStayed(Collider other)
    {
        if (!other.IsTrigger && other is not TerrainCollider && (other.SceneObject.Tag != ObjectTags.Player || IsNoticed(other)))
            Triggered = true;
    }

    private bool IsNoticed(Collider player) => NoticesFriends && player.SceneObject.Get<NetworkPlayer>() is { IsMine: false };
}
