using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.Building;

/// <summary>On the place where one lies: the body of somebody who walks among the spirits.</summary>
public sealed class SleepingDouble : Component, ISubBean
{
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;

    private PlayerClothesHelper? body;
    private int owner;
    private bool isDressed;

    /// <summary>A body that can be dressed.</summary>
    public Template Figure { get; set; } = null!;

    /// <summary>How it lies.</summary>
    public ClipSet? Clips { get; set; }

    /// <param name="actor">Number in the room of whose body it is; 0 for nobody's.</param>
    public void Show(int actor)
    {
        (owner, isDressed) = (actor, false);
        body?.SceneObject.SetActive(false);
    }

    protected override void OnStart() => SceneContext.Instance.InjectDependenciesTo(this);

    protected override void OnUpdate()
    {
        // Who comes late may see the bed before he sees its sleeper.
        if (owner == 0 || isDressed
            || playersIdManager.GetPlayerInstance(Engine.Rooms.Players.GetValueOrDefault(owner)) is not { PlayerClothes: { } clothes })
            return;
        isDressed = true;
        body ??= Figure.Instantiate(SceneObject).Get<PlayerClothesHelper>()!;
        body.SceneObject.SetActive(true);
        body.Init();
        body.CopyFrom(clothes);
        var animator = body.SceneObject.Get<Animator>()!;
        animator.Clips = Clips;
        animator.SetBool(AvatarAnimation.Sleep, true);
    }
}
