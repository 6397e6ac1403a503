using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Mission.Boss;
using Drelan.Kesh.Mission.MainQuest;

namespace Drelan.Kesh.Content.Creatures;

/// <summary>
/// Blackens the water of the pond, and clears it for players who have beaten Vizuv. It turns black again whenever he is called.
/// </summary>
public sealed class PondClearing : Component
{
    /// <summary>Seconds in which the water becomes clear. The last scene of the story shows this.</summary>
    private const float Duration = 4;

    private BossArena arena = null!;
    private IMainQuestManager story = null!;
    private Renderer renderer = null!;
    private float clear;

    /// <summary>The pond as an area of <see cref="Renderer.ClearWater"/>.</summary>
    /// <param name="clear">How clear the water is: 0 is black, 1 is clear.</param>
    public static Vector4 Area(float clear) => new(VizuvPond.Centre, VizuvPond.Radius * 1.4f, clear);

    protected override void OnStart()
    {
        (arena, renderer, story) = (SceneObject.Get<BossArena>()!, Renderer.Of(Engine), SceneContext.Instance.GetBean<IMainQuestManager>());
        clear = story.IsVizuvBeaten() ? 1 : 0;
    }

    protected override void OnUpdate()
    {
        clear = Maths.MoveTowards(clear, arena.IsEmpty && story.IsVizuvBeaten() ? 1 : 0, Engine.Clock.Delta / Duration);
        renderer.ClearWater = Area(clear);
    }

    protected override void OnDestroyed() => renderer?.ClearWater = default;
}
