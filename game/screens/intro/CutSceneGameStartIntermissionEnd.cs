using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Sound;

/// <summary>Ends the sounds of the intro.</summary>
public sealed class CutSceneGameStartIntermissionEnd : Component, ISubBean
{
    private const string SoundTag = "IntermissionSound";

    [Inject] private readonly ISoundManager soundManager = null!;

    public void EndIntermissionSounds()
    {
        soundManager.StopAll();
        foreach (var root in SceneObject.Scene!.Roots.ToArray())
            if (root.Tag == SoundTag)
                root.Destroy();
    }

    protected override void OnStart() => GlobalContext.Instance.InjectDependenciesTo(this);
}
