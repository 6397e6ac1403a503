using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Content.Story;

/// <summary>Shows one object to living players, and another one to spirits.</summary>
public sealed class TwoWorlds : Component
{
    private IPlayerManager players = null!;

    public SceneObject Living { get; set; } = null!;

    public SceneObject Spirits { get; set; } = null!;

    protected override void OnStart() => players = SceneContext.Instance.GetBean<IPlayerManager>();

    protected override void OnUpdate()
    {
        var isSpirit = players.GetLocalPlayer()?.IsSpirit() == true;
        if (isSpirit == Spirits.ActiveSelf)
            return;
        Living.SetActive(!isSpirit);
        Spirits.SetActive(isSpirit);
    }
}
