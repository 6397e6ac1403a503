namespace Drelan.Engine;

/// <summary>
/// Makes the sounds of the world heard from the position of its object. Of several listeners, the one that was enabled last counts.
/// </summary>
public sealed class AudioListener : Component
{
    protected override void OnEnabled() => Engine.Module<Audio>().Listener = Transform;

    protected override void OnDisabled()
    {
        var audio = Engine.Module<Audio>();
        if (audio.Listener == Transform)
            audio.Listener = null;
    }
}
