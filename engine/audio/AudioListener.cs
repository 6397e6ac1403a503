namespace Drelan.Engine;

/// <summary>Hears the sounds of the world from the position of its object. Of several listeners, the last one enabled counts.</summary>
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
