using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.TargetMark;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Global.Tutorial.Steps;

/// <summary>
/// Leads the player to something in the world: marks it, points at the button that is offered there, and turns his head back when
/// he walks into the border of the lessons.
/// </summary>
public abstract class WorldStep : PolledStep
{
    /// <summary>Metres squared from which on a player may have lost his way.</summary>
    protected const float SqrFar = 900;

    private const float WallCollisionTimer = 3;

    /// <summary>So slowly does the view turn that the eye can follow.</summary>
    private const float GentleTurn = 4;

    /// <summary>Metres from which on a point lies in the same direction for player and camera.</summary>
    private const float Horizon = 1000;

    /// <summary>Metres, squared, at which an arrow has done its duty: just out of reach. One that is walked into never comes back.</summary>
    private const float SqrArrived = 2.3f * 2.3f;

    [Inject] protected readonly IPlayerManager Player = null!;
    [Inject] protected readonly ICameraManager Camera = null!;
    [Inject] private readonly ICommonGameView game = null!;
    [Inject] private readonly IAnnouncementsManager announcementsManager = null!;
    [Inject] private readonly IWorldTargetMarkManager arrows = null!;
    [Inject] private readonly ITargetMarkManager marks = null!;

    private readonly HashSet<int> marked = [];
    private PlayerCollision? collisions;
    private float turnedAt = float.NegativeInfinity;

    /// <summary>Layer of the border walls.</summary>
    public string LayerName { get; init; } = "Border";

    /// <summary>Text key of what is said there; none where no arrow shows the way.</summary>
    public string FollowPointerKey { get; init; } = "FOLLOW_POINTER";

    /// <summary>Text key of what is said on the way, before anything is offered.</summary>
    public string SearchHintKey { get; init; } = "";

    /// <summary>Where a player who has met the border is turned to; none leaves him.</summary>
    protected abstract Vector3? WayBack { get; }

    private static float Now => GameEngine.Current.Clock.UnscaledTime;

    public override void StartProcess()
    {
        turnedAt = float.NegativeInfinity;
        collisions = Player.GetPlayerCollisionComponent();
        collisions?.AddListener<OnPlayerCollisionEvent>(MeetWall, EventContextType.Scene);
    }

    public override void StopProcess()
    {
        base.StopProcess();
        if (collisions.IsAlive())
            collisions.RemoveListener<OnPlayerCollisionEvent>(MeetWall, EventContextType.Scene);
        collisions = null;
        foreach (var hash in marked)
            arrows.RemoveMarkByHash(hash);
        marked.Clear();
    }

    protected float SqrDistance(Vector3 place) => Vector3.DistanceSquared(Player.GetLocalPlayerPosition(), place);

    /// <summary>Turns the player's eyes aside: what stands before him is seen beside his back, not behind it.</summary>
    /// <param name="degrees">More than 0 to the right.</param>
    protected void LookAside(float degrees)
    {
        var way = Vector3.Transform(Maths.Normal(Maths.Flat(Camera.GetGameCameraForward())), Maths.Yaw(degrees));
        Camera.SetTargetRotation(Player.GetLocalPlayerPosition() + way * Horizon, GentleTurn, lockCamera: false);
    }

    /// <summary>Hangs an arrow over it until the player is there, and a mark on the screen where arrows are not enough.</summary>
    protected void Mark(int id, Vector3 place, WorldTargetMarkGroup group, float offset)
    {
        if (SqrDistance(place) < SqrArrived)
            Unmark(place, group);
        else if (marked.Add(WorldTargetMarkManager.CalcHash(place, group)))
            arrows.AddTarget(place, group, offset);
        if (!arrows.IsUIArrowsDisabled())
            marks.SetTarget(TargetMarkType.QuestItemTarget, id, place);
    }

    /// <summary>Marks all of them until one is at hand: the others would only lead away from it.</summary>
    protected void Mark(IEnumerable<(int Id, Vector3 Place)> targets, WorldTargetMarkGroup group, float offset)
    {
        var all = targets.ToArray();
        var isAtHand = all.Any(target => SqrDistance(target.Place) < SqrArrived);
        foreach (var (id, place) in all)
            if (isAtHand)
                Unmark(place, group);
            else
                Mark(id, place, group, offset);
    }

    /// <summary>Shows the way to the place where the lesson is, as long as there is nothing else to go to.</summary>
    protected void MarkLesson(Vector3 place, bool isNeeded)
    {
        if (isNeeded)
            Mark(0, place, WorldTargetMarkGroup.Target, 2);
        else
            Unmark(place, WorldTargetMarkGroup.Target);
    }

    protected void Unmark(Vector3 place, WorldTargetMarkGroup group)
    {
        var hash = WorldTargetMarkManager.CalcHash(place, group);
        if (marked.Remove(hash))
            arrows.RemoveMarkByHash(hash);
    }

    /// <summary>Points at the button of what is offered, or at nothing.</summary>
    /// <returns>Whether it is offered.</returns>
    protected bool PointAtOption(InteractElementView? option, string hint)
    {
        if (option is null)
        {
            Lead();
            return false;
        }
        PointAt(option.SceneObject);
        Hint(hint, option.SceneObject.Find("Key")?.GetBelow<Label>()?.Text);
        return true;
    }

    /// <summary>Nothing is at hand: the player has to go on.</summary>
    protected void Lead()
    {
        PointAtNothing();
        Hint(SearchHintKey);
    }

    protected InteractElementView? Offered(InteractionType type)
    {
        var menu = game.GetInteractMenuController();
        menu.Reveal(type);
        return menu.GetElementByInteractionType(type);
    }

    private void MeetWall(OnPlayerCollisionEventParameters met)
    {
        var layer = GameEngine.Current.Layers.Find(LayerName);
        if (!met.Entered || met.CollisionObject.Other is not { } wall || wall.SceneObject.Layer != layer || Now - turnedAt < WallCollisionTimer || WayBack is not { } place)
            return;
        turnedAt = Now;
        Camera.SetTargetRotation(place, WallCollisionTimer, false);
        if (FollowPointerKey.Length > 0)
            announcementsManager.ShowAnnouncement(Localization.Translate(FollowPointerKey), Dyes.LightRed);
    }
}
