using System.Numerics;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.GameCamera;

namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>
/// The name and health of one creature. They are visible while the creature is near, on the screen and not behind a wall.
/// </summary>
public sealed class MobHealthBar : Component
{
    /// <summary>
    /// Seconds between two checks for walls in front of the creature. The time varies a little, so that the bars take turns.
    /// </summary>
    private const float LookPeriod = 0.2f;

    /// <summary>Size of a name, in units of the canvas.</summary>
    private const float TitleWidth = 110, TitleHeight = 26;

    private readonly List<RayHit> between = [];
    private IBarBearer? parentMob;
    private IMobsHealthBarsManager mobsHealthBarsManager = null!;
    private ICameraManager cameraManager = null!;
    private float percent = 1;
    private float changeTime;
    private float changeTo;
    private bool isChanging;
    private double nextLook;
    private bool isHidden;
    private float distance;

    public ValueBar Fill { get; set; } = null!;

    public Label Title { get; set; } = null!;

    /// <summary>The object with everything that is hidden with the bar.</summary>
    public SceneObject Seen { get; set; } = null!;

    /// <summary>Distance to the camera up to which the bar is visible, in metres.</summary>
    public float MaxVisibilityDistance { get; set; } = 22;

    /// <summary>Height of the bar above the creature's head, in metres.</summary>
    public float Height { get; set; } = 0.3f;

    /// <summary>Seconds in which the bar moves to a new value.</summary>
    public float ValueChangeTime { get; set; } = 0.35f;

    /// <summary>Whether players hide the bar as well. An opponent in close combat has none then.</summary>
    public bool HideBehindPlayer { get; set; }

    public void BindMob(IBarBearer mob, IMobsHealthBarsManager manager, ICameraManager cameraManager, string mobName)
    {
        (parentMob, mobsHealthBarsManager, this.cameraManager) = (mob, manager, cameraManager);
        percent = Share(mob);
        (isChanging, isHidden, nextLook) = (false, false, 0);
        (Fill.Value, Title.Text) = (percent, mobName);
        Transform.LocalScale = new(mob.BarSize);
        Seen.SetActive(false);
    }

    /// <summary>Shows the creature's name in the current language.</summary>
    internal void ShowName(ILocalizationManager texts)
    {
        if (parentMob is { } mob)
            Title.Text = texts.Translate(mob.Title);
    }

    /// <summary>Whether this name would cover the name of a creature that is farther away.</summary>
    internal bool Covers(MobHealthBar other)
    {
        var way = other.Transform.LocalPosition - Transform.LocalPosition;
        return Seen.ActiveSelf && distance < other.distance && MathF.Abs(way.X) < TitleWidth && MathF.Abs(way.Y) < TitleHeight;
    }

    /// <summary>Runs after the camera has moved. Otherwise, the bar would lag behind the creature whenever the player turns.</summary>
    protected override void OnLateUpdate()
    {
        if (parentMob is null)
            return;
        if (percent <= 0 || !parentMob.IsAlive())
        {
            parentMob = null;
            mobsHealthBarsManager.RemoveMobHealthBar(this);
            return;
        }
        FollowHealth(Share(parentMob));
        var place = parentMob.Transform.Position + new Vector3(0, parentMob.HeadHeight + Height, 0);
        // If the head of a tall creature is above the screen, show the bar lower.
        if (!cameraManager.IsInCameraFrustrum(place))
            place.Y -= parentMob.HeadHeight / 2;
        var isSeen = parentMob.IsInSight && IsSeen(place, MaxVisibilityDistance * parentMob.BarSize);
        Seen.SetActive(isSeen);
        if (!isSeen)
            return;
        Transform.Position = cameraManager.WorldToScreenPoint(place) with { Z = 0 };
        Transform.Position += new Vector3(mobsHealthBarsManager.FindFreeOffset(this.Rect().ScreenRect), 0);
    }

    private static float Share(IBarBearer mob) => mob.MaxHealth > 0 ? Math.Clamp(mob.Health / mob.MaxHealth, 0, 1) : 0;

    private void FollowHealth(float now)
    {
        if (!isChanging && now != percent)
            (isChanging, changeTime, changeTo) = (true, 0, now);
        if (!isChanging)
            return;
        changeTime += Engine.Clock.Delta;
        var share = Math.Clamp(changeTime / ValueChangeTime, 0, 1);
        Fill.Value = Maths.Lerp(percent, changeTo, share);
        if (share >= 1)
            (percent, isChanging) = (changeTo, false);
    }

    private bool IsSeen(Vector3 place, float farthest)
    {
        var eye = cameraManager.GetGameCameraPosition();
        distance = Vector3.Distance(eye, place);
        if (distance >= farthest || !cameraManager.IsInCameraFrustrum(place))
            return false;
        if (Engine.Clock.UnscaledTime < nextLook)
            return !isHidden;
        nextLook = Engine.Clock.UnscaledTime + LookPeriod * Random.Shared.Range(0.8f, 1.2f);
        return !(isHidden = IsBehind(eye, place));
    }

    /// <summary>Whether something hides the bar. Walls and rocks do, but trunks are too thin.</summary>
    private bool IsBehind(Vector3 eye, Vector3 place)
    {
        // The ray ends at the creature, so that nothing behind it counts.
        Engine.Physics.RaycastAll(eye, place - eye, between, distance);
        var firm = Engine.Layers.Mask(GameLayers.Building, GameLayers.Scenery);
        foreach (var hit in between)
            if (hit.Collider.SceneObject is var met && ((HideBehindPlayer && met.Tag == ObjectTags.Player) || (firm >> met.Layer & 1) != 0))
                return true;
        return false;
    }
}
