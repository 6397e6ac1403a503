using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Content.Sounds;
using Drelan.Kesh.Global.Sound;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Content.Effects;

/// <summary>Shows dust and plays sounds where buildings are put up, taken down or collapse.</summary>
[Singleton]
[PostResolveDependency(typeof(IBuildingManager), typeof(IBoxManager), typeof(IWorkbenchCraftManager))]
public sealed class BuildingDust : Component, IPostResolved
{
    /// <summary>Distance from the player up to which the dust is visible and audible, in metres.</summary>
    private const float MaxDistance = 60;

    /// <summary>Seconds after loading a scene in which nothing is shown, because the buildings of a saved world arrive.</summary>
    private const float LoadingSeconds = 3;

    /// <summary>Number of pieces that have to fall in the same frame to count as a collapsing house.</summary>
    private const int CollapsePieces = 4;

    /// <summary>Seconds until most of a collapsing house has hit the ground.</summary>
    private const float LandingSeconds = 0.8f;

    /// <summary>Largest number of clouds at once. More would only hide each other.</summary>
    private const int MostClouds = 12;

    private static readonly ParticleKind dust = new()
    {
        Burst = 12, Duration = 0.1f, Rate = 0, Life = (0.7f, 1.5f), Size = (0.3f, 1.1f), Start = new(0.72f, 0.64f, 0.52f, 0.4f),
        End = new(0.78f, 0.72f, 0.62f, 0), Box = new(0.9f, 0.3f, 0.9f), Velocity = new(0, 0.35f, 0), Spread = 0.7f, Drag = 1.6f,
    };

    private static readonly ParticleKind rubble = dust with
    {
        Burst = 10, Life = (0.5f, 1), Size = (0.07f, 0.04f), Start = new(0.5f, 0.37f, 0.24f), End = new(0.4f, 0.3f, 0.2f, 0.5f),
        Velocity = new(0, 1.2f, 0), Spread = 1.8f, Gravity = 8, Drag = 0.3f,
    };

    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly IBoxManager boxManager = null!;
    [Inject] private readonly IWorkbenchCraftManager workbenchManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;

    private readonly List<(string Name, Vector3 Place)> raised = [];
    private readonly Dictionary<string, Vector3> fallen = [];
    private readonly HashSet<string> heard = [];

    /// <summary>The places of all workbenches by id, as the event of a removed one does not tell where it stood.</summary>
    private readonly Dictionary<string, Vector3> workbenches = [];

    public void PostResolved()
    {
        buildingManager.AddListener<OnBuildEvent>(OnBuild, EventContextType.Scene);
        // The registry of buildings tells nothing of new chests and workbenches, which have managers of their own.
        boxManager.AddListener<OnBoxEvent>(OnBox, EventContextType.Scene);
        workbenchManager.AddListener<OnWorkbenchEvent>(OnWorkbench, EventContextType.Scene);
        foreach (var workbench in workbenchManager.GetWorkbenchInstances())
            workbenches[workbench.guid] = workbench.position;
    }

    protected override void OnUpdate()
    {
        if (raised.Count > 0 || fallen.Count > 0)
            ShowChanges();
    }

    private void ShowChanges()
    {
        foreach (var (_, place) in raised.Take(MostClouds))
            Puff(place, dust);
        // Equal sounds that start together add up to a bang.
        foreach (var pieces in raised.GroupBy(piece => piece.Name.Contains("Straw") ? BuildingSounds.Straw : BuildingSounds.Plank))
            Sound(pieces.First().Place, pieces.Key);
        foreach (var place in fallen.Values.Take(MostClouds))
        {
            Puff(place + Vector3.UnitY, dust);
            Puff(place + Vector3.UnitY, rubble);
        }
        if (fallen.Count >= CollapsePieces)
        {
            var low = fallen.Values.Min(place => place.Y);
            var places = fallen.Values.Take(MostClouds).ToArray();
            After(LandingSeconds, () => Array.ForEach(places, place => Puff(place with { Y = low }, rubble)));
        }
        if (fallen.Count > 0)
            Sound(fallen.Values.First(), fallen.Count >= CollapsePieces ? BuildingSounds.Collapse : BuildingSounds.TakenDown);
        raised.Clear();
        fallen.Clear();
    }

    private void OnBuild(OnBuildEventParameters told)
    {
        // A new chest may have the id of one that was taken down before. The player may be far away when another player builds it.
        if (told.Action != BuildAction.Destroyed)
            heard.Remove(told.Guid);
        if (Engine.Clock.SinceSceneLoaded < LoadingSeconds
            || Vector3.Distance(told.Position, playerManager.GetLocalPlayerPosition()) > MaxDistance)
            return;
        if (told.Action is BuildAction.Created or BuildAction.Changed)
            raised.Add((told.BuildingName, told.Position));
        // The player who takes a piece down gets this event twice.
        else if (told.Action == BuildAction.Destroyed && heard.Add(told.Guid))
            fallen[told.Guid] = told.Position;
    }

    private void OnBox(OnBoxEventParameters told)
    {
        if (told.Action != BoxAction.Changed && told.Box is { type: not BoxType.Tomb, buildingName: { } name } box)
            OnBuild(new(told.Id, name, box.position, told.Action == BoxAction.Created ? BuildAction.Created : BuildAction.Destroyed));
    }

    private void OnWorkbench(OnWorkbenchEventParameters told)
    {
        if (told is { Action: WorkbenchAction.Created, Workbench.WorkbenchInstance: { } built })
            OnBuild(new(told.Guid, built.buildingName, built.position, BuildAction.Created));
        if (told.Action == WorkbenchAction.Removed && workbenches.Remove(told.Guid, out var place))
            OnBuild(new(told.Guid, "", place, BuildAction.Destroyed));
        // A workbench also moves, when the floor below it is taken down.
        else if (workbenchManager.GetWorkbenchInstance(told.Guid) is { } standing)
            workbenches[told.Guid] = standing.position;
    }

    private void Puff(Vector3 place, ParticleKind kind) =>
        Show(place, cloud => cloud.Add<ParticleEmitter>(emitter => emitter.Kind = kind));

    private void Sound(Vector3 place, Sound sound) => Show(place, source => source.Add<AudioSource>(made =>
    {
        (made.Sound, made.PlaysOnEnable, made.Group, made.SpatialBlend) = (sound, true, SoundManager.EffectGroup, 1);
        (made.NearDistance, made.FarDistance) = (4, MaxDistance);
    }));

    private void Show(Vector3 place, Action<SceneObject> add)
    {
        var made = new SceneObject("Dust");
        made.Transform.LocalPosition = place;
        add(made);
        made.SetParent(SceneObject, keepWorldPose: false);
        made.Destroy(4);
    }
}
