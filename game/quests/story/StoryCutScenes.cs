using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.SlowUpdate;
using Drelan.Kesh.Global.Loading;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.Boss;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.CutScenesManager;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.PlayerFight;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.MainQuest;

/// <summary>
/// Plays the cut scenes at the turning points of the story: when the player first sees the temple, and when Vizuv comes and goes.
/// </summary>
[Singleton]
public sealed class StoryCutScenes : Component, IBean
{
    private const string TempleSeenKey = "ImpsTempleSeen";

    /// <summary>Key of the preference that remembers whether the player has beaten Vizuv, but has not seen his end yet.</summary>
    private const string EndUnseenKey = "VizuvEndUnseen";

    private const float Period = 0.25f;

    /// <summary>Seconds that the camera takes to turn to Vizuv.</summary>
    private const float TurnTime = 0.6f;

    /// <summary>Height of the point on Vizuv that the camera turns to, in metres.</summary>
    private const float HeadHeight = 3;

    /// <summary>How far beside Vizuv the camera looks, as a share of his distance.</summary>
    private const float SideShare = 0.14f;

    [Inject] private readonly IMainQuestManager mainQuestManager = null!;
    [Inject] private readonly ICutScenesManager cutScenesManager = null!;
    [Inject] private readonly IBossManager bossManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly ICameraManager cameraManager = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly ILoadingUIController loadingUIController = null!;
    [Inject] private readonly IAnnouncementsManager announcementsManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private readonly SlowUpdateProc slowUpdateProc;
    private BossBehaviour? vizuv;
    private bool hasWaitedForBoss;

    public StoryCutScenes() => slowUpdateProc = new(Look, Period);

    /// <summary>Distance from which the player can see the temple, in metres.</summary>
    public float TempleSight { get; set; }

    /// <summary>Distance from the chair within which the player sees Vizuv come, in metres.</summary>
    public float PondSight { get; set; }

    protected override void OnUpdate() => slowUpdateProc.ProceedOnFixedUpdate(Engine.Clock.Delta);

    private void Look()
    {
        var isBossThere = bossManager.TryGetClosestHittable(out var hittable, float.PositiveInfinity);
        if (isBossThere)
            vizuv = hittable!.SceneObject.GetAbove<BossBehaviour>();
        // Dead players have beaten him too, and may leave before they come back to life.
        if (vizuv?.IsDead() == true && !mainQuestManager.IsVizuvBeaten())
        {
            preferenceManager.SaveValue(EndUnseenKey, true);
            mainQuestManager.OnVizuvBeaten();
        }
        if (loadingUIController.IsOpen() || playerManager.GetLocalPlayer() is not { IsLiving: true } player
            || cutScenesManager.IsCutScenePlaying())
            return;
        if (IsNear(mainQuestManager.GetTemplePosition(), TempleSight) && !preferenceManager.LoadValue(TempleSeenKey, false))
            Play(CutSceneType.FirstStart_Part1, () => preferenceManager.SaveValue(TempleSeenKey, true));
        // A player who arrives when Vizuv is already there has missed his appearance.
        var isAtPond = IsNear(mainQuestManager.GetVizuvChairPosition(), PondSight);
        if (isBossThere && hasWaitedForBoss)
            Play(CutSceneType.Boss, () => Face(hittable!));
        hasWaitedForBoss = isAtPond && !isBossThere;
        if (!isBossThere && vizuv is not null)
            End(vizuv, isAtPond);
        else if (!isBossThere && isAtPond && preferenceManager.LoadValue(EndUnseenKey, false))
            PlayEnd();
    }

    /// <summary>
    /// Shows the end of Vizuv, also to players who have died in the fight and woken up at home. The scene plays only when the pond has
    /// taken him.
    /// </summary>
    private void End(BossBehaviour lord, bool isAtPond)
    {
        if (lord.IsAlive())
            return;
        vizuv = null;
        if (lord.IsDead() && isAtPond)
            PlayEnd();
        else
        {
            announcementsManager.TellInTurn(localizationManager.Translate(lord.IsDead() ? "STORY VIZUV BEATEN" : "STORY VIZUV LEFT"));
            preferenceManager.SaveValue(EndUnseenKey, false);
        }
    }

    /// <summary>Plays the last cut scene. A player who quits the game meanwhile sees it when he is at the pond again.</summary>
    private void PlayEnd() => Play(CutSceneType.FirstStart_Part2, () => preferenceManager.SaveValue(EndUnseenKey, false));

    /// <summary>Plays a cut scene. After an earlier scene, the first call only reports that it has ended.</summary>
    private void Play(CutSceneType type, Action then)
    {
        if (!cutScenesManager.PlayCutScene(type, then))
            cutScenesManager.PlayCutScene(type, then);
    }

    /// <summary>Turns the camera to Vizuv, as a player who has called him at the stone may look the other way.</summary>
    private void Face(Hittable lord)
    {
        if (!lord.IsAlive())
            return;
        var way = lord.Transform.Position - playerManager.GetLocalPlayerPosition();
        // Look a little to his left, as the player's own back would hide him otherwise.
        cameraManager.SetTargetRotation(
            lord.Transform.Position + new Vector3(-way.Z * SideShare, HeadHeight, way.X * SideShare), TurnTime, lockCamera: false);
    }

    private bool IsNear(Vector3 place, float distance)
    {
        var away = playerManager.GetLocalPlayerPosition() - place;
        return new Vector2(away.X, away.Z).LengthSquared() < distance * distance;
    }
}
