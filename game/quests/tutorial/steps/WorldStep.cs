using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Sources;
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

    /// <summary>
    /// Square of the distance in metres from which the camera turns to a place. It circles the player, and would never face a place that is
    /// nearer to him.
    /// </summary>
    private const float SqrBeside = 25;

    /// <summary>Seconds for a camera turn that the player can follow with his eyes.</summary>
    private const float GentleTurn = 4;

    /// <summary>Distance of a point that lies in the same direction for player and camera, in metres.</summary>
    private const float Horizon = 1000;

    [Inject] protected readonly IPlayerManager Player = null!;
    [Inject] protected readonly ICameraManager Camera = null!;
    [Inject] private readonly ICommonGameView game = null!;
    [Inject] private readonly IAnnouncementsManager announcementsManager = null!;
    [Inject] private readonly IWorldTargetMarkManager arrows = null!;
    [Inject] private readonly ITargetMarkManager marks = null!;

    private readonly HashSet<int> marked = [];
    private readonly List<Goal> goals = [];
    private PlayerCollision? collisions;
    private bool isOffered;
    private double turnedAt = float.NegativeInfinity;

    /// <summary>Layer of the walls around the tutorial area.</summary>
    public string LayerName { get; init; } = GameLayers.Border;

    /// <summary>Text key of the message when the player walks into such a wall. Empty in lessons without an arrow to follow.</summary>
    public string FollowPointerKey { get; init; } = "FOLLOW_POINTER";

    /// <summary>Text key of the hint while no interaction is in reach.</summary>
    public string SearchHintKey { get; init; } = "";

    /// <summary>Point that the camera turns to when the player walks into the border; null for no turn.</summary>
    protected abstract Vector3? WayBack { get; }

    private static double Now => GameEngine.Current.Clock.UnscaledTime;

    public override void StartProcess()
    {
        (turnedAt, isOffered) = (float.NegativeInfinity, false);
        collisions = Player.GetPlayerCollisionComponent();
        collisions?.AddListener<OnPlayerCollisionEvent>(MeetWall, EventContextType.Scene);
    }

    public override void ProcessUpdate()
    {
        // First, as the check may end the lesson: nothing would remove marks that are added after that.
        MarkGoals();
        base.ProcessUpdate();
    }

    public override void StopProcess()
    {
        base.StopProcess();
        if (collisions.IsAlive())
            collisions.RemoveListener<OnPlayerCollisionEvent>(MeetWall, EventContextType.Scene);
        collisions = null;
        goals.Clear();
        RemoveOldMarks();
    }

    /// <summary>Adds the places that the lesson leads to now. Runs every frame, and should allocate nothing.</summary>
    protected virtual void FindGoals(List<Goal> found) { }

    protected float SqrDistance(Vector3 place) => Vector3.DistanceSquared(Player.GetLocalPlayerPosition(), place);

    /// <summary>Turns the camera aside, so that the player's back doesn't hide what is in front of him.</summary>
    /// <param name="degrees">Above 0 to turn right.</param>
    protected void LookAside(float degrees)
    {
        var way = Vector3.Transform(Maths.Normal(Maths.Flat(Camera.GetGameCameraForward())), Maths.Yaw(degrees));
        Camera.SetTargetRotation(Player.GetLocalPlayerPosition() + way * Horizon, GentleTurn, lockCamera: false);
    }

    /// <summary>Points at the button of an interaction, and names the key that it has now.</summary>
    /// <inheritdoc cref="PointAtOption(Component?, string, string?)"/>
    protected bool PointAtOption(InteractElementView? option, string hint) =>
        PointAtOption(option, hint, option?.SceneObject.Child("Key")?.GetBelow<KeyName>()?.Key);

    /// <summary>Points at the button for what the lesson asks. If it is null, points at nothing and shows the search hint.</summary>
    /// <param name="key">The current key of the button, if it can change; otherwise null.</param>
    /// <returns>Whether there is a button.</returns>
    protected bool PointAtOption(Component? option, string hint, string? key)
    {
        isOffered = option is not null;
        if (option is null)
        {
            PointAtNothing();
            Hint(SearchHintKey);
            return false;
        }
        PointAt(option.SceneObject);
        Hint(hint, key);
        return true;
    }

    /// <summary>
    /// Returns the button for an interaction. Returns null if there is none, or if it has no effect now, for instance because a friend
    /// lies in the bed.
    /// </summary>
    protected InteractElementView? Offered(InteractionType type)
    {
        var menu = game.GetInteractMenuController();
        menu.Reveal(type);
        return menu.GetElementByInteractionType(type) is { InteractButton.Clicked: not null } option ? option : null;
    }

    /// <summary>
    /// Keeps an arrow above each goal. There are none while the player has reached a goal or can do what the lesson asks, as the other
    /// arrows would only lead him away. Where arrows are not enough, also shows marks on the screen.
    /// </summary>
    private void MarkGoals()
    {
        goals.Clear();
        FindGoals(goals);
        // An arrow that the player walks into never comes back: remove it as soon as the goal is in his reach.
        if (isOffered || IsAtGoal())
            goals.Clear();
        RemoveOldMarks();
        foreach (var goal in goals)
        {
            if (marked.Add(goal.Hash))
                arrows.AddTarget(goal.Place, goal.Group, goal.ArrowHeight);
            if (!arrows.IsUIArrowsDisabled())
                marks.SetTarget(TargetMarkType.QuestItemTarget, goal.Id, goal.Place);
        }
    }

    private bool IsAtGoal()
    {
        var here = Player.GetLocalPlayerPosition();
        foreach (var goal in goals)
            if (NearbyInteractions<Goal>.IsNear(here, goal.Place))
                return true;
        return false;
    }

    /// <summary>Removes the arrows above all places that are no goals any more.</summary>
    private void RemoveOldMarks()
    {
        foreach (var hash in marked)
            if (!IsGoal(hash))
            {
                arrows.RemoveMarkByHash(hash);
                marked.Remove(hash);
            }
    }

    private bool IsGoal(int hash)
    {
        foreach (var goal in goals)
            if (goal.Hash == hash)
                return true;
        return false;
    }

    private void MeetWall(OnPlayerCollisionEventParameters met)
    {
        var layer = GameEngine.Current.Layers.Find(LayerName);
        if (!met.Entered || met.CollisionObject.Other is not { } wall || wall.SceneObject.Layer != layer
            || Now - turnedAt < WallCollisionTimer || WayBack is not { } place || SqrDistance(place) < SqrBeside)
            return;
        turnedAt = Now;
        Camera.SetTargetRotation(place, WallCollisionTimer, false);
        if (FollowPointerKey.Length > 0)
            announcementsManager.ShowAnnouncement(Localization.Translate(FollowPointerKey), Theme.LightRed);
    }

    /// <param name="Id">Identifies the mark on the screen.</param>
    /// <param name="ArrowHeight">Height of the arrow above the place, in metres.</param>
    protected readonly record struct Goal(int Id, Vector3 Place, WorldTargetMarkGroup Group, float ArrowHeight)
    {
        public int Hash => WorldTargetMarkManager.CalcHash(Place, Group);
    }
}
