using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Sound;

/// <summary>Starts the music of the intro.</summary>
public sealed class CutSceneGameStartIntermission : Component, ISubBean
{
    [Inject] private readonly ISoundManager soundManager = null!;

    [SelectiveString("SoundTypes")]
    public IReadOnlyList<string> IntermissionSounds { get; set; } = [];

    public void StartIntermissionSounds()
    {
        foreach (var sound in IntermissionSounds)
            soundManager.Play(sound, 0);
    }

    protected override void OnStart() => GlobalContext.Instance.InjectDependenciesTo(this);
}
