using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Shows the body of a player in his bed while he walks the spirit world.</summary>
public sealed class SleepingDouble : Component, ISubBean
{
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;

    private PlayerClothesHelper? body;
    private int owner;
    private bool isDressed;

    /// <summary>Template of a character that can be dressed.</summary>
    public Template Figure { get; set; } = null!;

    /// <summary>Animations of the lying body.</summary>
    public ClipSet? Clips { get; set; }

    /// <param name="actor">Number in the room of the player whose body is shown; 0 hides it.</param>
    public void Show(int actor)
    {
        (owner, isDressed) = (actor, false);
        body?.SceneObject.SetActive(false);
    }

    protected override void OnStart() => SceneContext.Instance.InjectDependenciesTo(this);

    protected override void OnUpdate()
    {
        // For a player who joins late, the bed may exist before the avatar of its sleeper.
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
