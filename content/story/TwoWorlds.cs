using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.SpiritManager;

namespace Drelan.Kesh.Content.Story;

/// <summary>A place that looks different to the living and to spirits.</summary>
public sealed class TwoWorlds : Component
{
    private ISpiritManager spirits = null!;

    public SceneObject Living { get; set; } = null!;

    public SceneObject Spirits { get; set; } = null!;

    public void Show(WorldType world)
    {
        Living.SetActive(world == WorldType.Real);
        Spirits.SetActive(world == WorldType.Spirit);
    }

    protected override void OnStart() => spirits = SceneContext.Instance.GetBean<ISpiritManager>();

    protected override void OnUpdate()
    {
        if (spirits.GetActive() == WorldType.Real != Living.ActiveSelf)
            Show(spirits.GetActive());
    }
}
