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
/// Leads the player to something in the world: marks it, points at the button for its interaction, and turns the camera back when he walks
/// into the border of the tutorial area.
/// </summary>
public abstract class WorldStep : PolledStep
{
    /// <summary>Squared distance from which a player may be lost, in metres.</summary>
    protected const float SqrFar = 900;

    private const float WallCollisionTimer = 3;

    /// <summary>Seconds for a camera turn that the player can follow with his eyes.</summary>
    private const float GentleTurn = 4;

    /// <summary>Distance of a point that lies in the same direction for player and camera, in metres.</summary>
    private const float Horizon = 1000;

    /// <summary>
    /// Squared distance at which an arrow is removed, in metres. Just out of reach, as an arrow that the player walks into never comes
    /// back.
    /// </summary>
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

    /// <summary>Layer of the walls around the tutorial area.</summary>
    public string LayerName { get; init; } = GameLayers.Border;

    /// <summary>Text key of the message when the player walks into such a wall. Empty in lessons without an arrow to follow.</summary>
    public string FollowPointerKey { get; init; } = "FOLLOW_POINTER";

    /// <summary>Text key of the hint while no interaction is in reach.</summary>
    public string SearchHintKey { get; init; } = "";

    /// <summary>Point that the camera turns to when the player walks into the border; null for no turn.</summary>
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

    /// <summary>Turns the camera aside, so that the player's back doesn't hide what is in front of him.</summary>
    /// <param name="degrees">Above 0 to turn right.</param>
    protected void LookAside(float degrees)
    {
        var way = Vector3.Transform(Maths.Normal(Maths.Flat(Camera.GetGameCameraForward())), Maths.Yaw(degrees));
        Camera.SetTargetRotation(Player.GetLocalPlayerPosition() + way * Horizon, GentleTurn, lockCamera: false);
    }

    /// <summary>
    /// Shows an arrow above a place until the player is there. Where arrows are not enough, also shows a mark on the screen.
    /// </summary>
    protected void Mark(int id, Vector3 place, WorldTargetMarkGroup group, float offset)
    {
        if (SqrDistance(place) < SqrArrived)
            Unmark(place, group);
        else if (marked.Add(WorldTargetMarkManager.CalcHash(place, group)))
            arrows.AddTarget(place, group, offset);
        if (!arrows.IsUIArrowsDisabled())
            marks.SetTarget(TargetMarkType.QuestItemTarget, id, place);
    }

    /// <summary>
    /// Marks several places. Removes all marks while the player is at one of the places, as the others would only lead him away.
    /// </summary>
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

    /// <summary>Marks the place of the lesson while that is needed, because there is nothing else to go to.</summary>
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

    /// <summary>Points at the button of an interaction. If it is null, points at nothing and shows the search hint.</summary>
    /// <returns>Whether the interaction is offered.</returns>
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

    /// <summary>Points at nothing and shows the search hint, as the player has to go on.</summary>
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
            announcementsManager.ShowAnnouncement(Localization.Translate(FollowPointerKey), Theme.LightRed);
    }
}
