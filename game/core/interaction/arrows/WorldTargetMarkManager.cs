using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Common.SlowUpdate;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.TargetMark;

[Singleton]
public sealed class WorldTargetMarkManager : Component, IWorldTargetMarkManager, IPostResolved
{
    private const float PickPeriod = 1;

    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IPoolManager poolManager = null!;
    [Inject] private readonly ICameraManager cameraManager = null!;

    private readonly List<WorldTargetMark> worldTargetMarks = [];
    private readonly HashSet<int> disabledHashes = [];
    private SceneObject? horizontalPointer;
    private WorldTargetMark? closestTarget;
    private SlowUpdateProc slowUpdateProc = null!;

    /// <summary>Template of the arrows above places.</summary>
    public WorldTargetMark VerticalArrowTemplate { get; set; } = null!;

    /// <summary>Template of the pointer in front of the camera.</summary>
    public Template HorizontalArrowTemplate { get; set; } = null!;

    /// <summary>Position of the pointer relative to the camera, in metres.</summary>
    public Vector3 HorizontalArrowOffset { get; set; }

    public bool DisableUIArrows { get; set; } = true;

    public void PostResolved() => slowUpdateProc = new(SetHorizontalPointerTarget, PickPeriod);

    public void AddTarget(SceneObject target, WorldTargetMarkGroup group, float offsetY)
    {
        var position = target.Transform.Position;
        var hash = CalcHash(position, group);
        if (CanAdd(position, hash))
            Add(position, offsetY, arrow => arrow.Setup(hash, group, target, Player, this));
    }

    public int AddTarget(Vector3 worldPos, WorldTargetMarkGroup group, float offsetY)
    {
        var hash = CalcHash(worldPos, group);
        if (!CanAdd(worldPos, hash))
            return -1;
        Add(worldPos, offsetY, arrow => arrow.Setup(hash, group, worldPos, Player, this));
        return hash;
    }

    public void RemoveMark(WorldTargetMark worldTargetMark, bool refreshHorizontalPointer)
    {
        disabledHashes.Add(worldTargetMark.Hash);
        Return(worldTargetMark);
        if (refreshHorizontalPointer)
            SetHorizontalPointerTarget();
    }

    public void RemoveMarkByTarget(SceneObject target)
    {
        if (worldTargetMarks.Find(mark => mark.TargetTransform == target) is { } found)
            RemoveMark(found, refreshHorizontalPointer: true);
    }

    public void RemoveMarkByHash(int hash)
    {
        disabledHashes.Remove(hash);
        if (worldTargetMarks.Find(mark => mark.Hash == hash) is not { } found)
            return;
        Return(found);
        SetHorizontalPointerTarget();
    }

    public void RemoveMarksByGroup(WorldTargetMarkGroup group)
    {
        foreach (var mark in worldTargetMarks.FindAll(mark => mark.Group == group))
            RemoveMark(mark, refreshHorizontalPointer: false);
        SetHorizontalPointerTarget();
    }

    public bool IsUIArrowsDisabled() => DisableUIArrows;

    public IReadOnlyList<WorldTargetMark> GetMarks() => worldTargetMarks;

    protected override void OnUpdate() => slowUpdateProc.ProceedOnFixedUpdate(Engine.Clock.Delta);

    protected override void OnLateUpdate()
    {
        if (!horizontalPointer.IsAlive())
            return;
        var pointer = horizontalPointer.Transform;
        pointer.Position = PointerPlace();
        if (!closestTarget.IsAlive())
            return;
        pointer.LookAt(closestTarget.Transform.Position);
        pointer.Angles = new(0, pointer.Angles.Y, 0);
    }

    /// <summary>Returns a hash of a place and a group. Treats -0 as 0, so that equal positions have equal hashes.</summary>
    internal static int CalcHash(Vector3 position, WorldTargetMarkGroup group)
    {
        static int Code(float value) => value == 0 ? 0 : BitConverter.SingleToInt32Bits(value);
        return DrelanUtils.HashCodeCombine(Code(position.X), Code(position.Z), Code(position.Y), (int)group);
    }

    private SceneObject? Player => playerManager.GetLocalPlayerTransform()?.SceneObject;

    private bool CanAdd(Vector3 position, int hash) =>
        !disabledHashes.Contains(hash)
        && !worldTargetMarks.Exists(mark => mark.Hash == hash)
        && Vector3.Distance(playerManager.GetLocalPlayerPosition(), position) >= VerticalArrowTemplate.InteractDistance;

    private void Add(Vector3 position, float offsetY, Action<WorldTargetMark> setUp)
    {
        var arrow = poolManager.GetFromPool(VerticalArrowTemplate, position + new Vector3(0, offsetY, 0), Quaternion.Identity);
        setUp(arrow);
        worldTargetMarks.Add(arrow);
        SetHorizontalPointerTarget();
    }

    private void Return(WorldTargetMark mark)
    {
        worldTargetMarks.Remove(mark);
        poolManager.ReturnToPool(mark);
    }

    private void SetHorizontalPointerTarget()
    {
        if (worldTargetMarks.Count == 0)
        {
            horizontalPointer?.SetActive(false);
            closestTarget = null;
            return;
        }
        var from = horizontalPointer.IsAlive() ? horizontalPointer.Transform.Position : PointerPlace();
        worldTargetMarks.Sort((a, b) => Vector3.DistanceSquared(a.Transform.Position, from)
            .CompareTo(Vector3.DistanceSquared(b.Transform.Position, from)));
        closestTarget = worldTargetMarks[0];
        horizontalPointer ??= HorizontalArrowTemplate.Instantiate(position: from, rotation: Quaternion.Identity);
        horizontalPointer.SetActive(true);
    }

    private Vector3 PointerPlace() => cameraManager.GetGameCameraTransform().ToWorld(HorizontalArrowOffset);
}
