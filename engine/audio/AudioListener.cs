namespace Drelan.Engine;

/// <summary>Ears: while active, the sounds of the world are heard from its object's place. The last one enabled counts.</summary>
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
