using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.TargetMark;

namespace Drelan.Kesh.Global.Tutorial.Steps;

/// <summary>Teaches the player a building plan.</summary>
public sealed class UnlockBuildingSchemeStep : PolledStep
{
    [Inject] private readonly IBuildingManager buildingManager = null!;

    [SelectiveString("BuildingTypes")]
    public required string BuildingType { get; init; }

    public override void StartProcess()
    {
        buildingManager.UnlockScheme(BuildingType);
        Complete();
    }
}

/// <summary>Lets the player build only in a box around the place of the lesson. The placement screen shows him the reason.</summary>
public class CanBuildTutorialStep : WorldStep, ICanBuildTutorialStep
{
    [Inject] private readonly IBuildApplyView buildApplyView = null!;

    public Vector3 VolumeCenter { get; init; }

    public Vector3 VolumeHalfSize { get; init; } = new(20);

    protected override Vector3? WayBack => VolumeCenter;

    /// <summary>Returns false while there is no preview. The placement screen asks again when the preview has its place.</summary>
    public bool CanBuildInPoint()
    {
        var place = buildApplyView.GetTemporaryBuildingPosition();
        return place != default && IsInside(place);
    }

    protected override void FindGoals(List<Goal> found)
    {
        var place = buildApplyView.GetTemporaryBuildingPosition();
        if (!IsInside(place == default ? Player.GetLocalPlayerPosition() : place))
            found.Add(new(0, VolumeCenter, WorldTargetMarkGroup.Target, 2));
    }

    private bool IsInside(Vector3 place)
    {
        var from = Vector3.Abs(place - VolumeCenter);
        return from.X <= VolumeHalfSize.X && from.Y <= VolumeHalfSize.Y && from.Z <= VolumeHalfSize.Z;
    }
}

/// <summary>Waits until a building of a kind stands. Goes back if the player stops placing it, or places another one.</summary>
public sealed class FindBuildingTutorialStep : CanBuildTutorialStep
{
    private const float Timer = 1;
    private const float SkipInterval = 60;

    /// <summary>An existing building within this distance (metres) and angle from the view direction (degrees) is in the way.</summary>
    private const float InTheWay = 14, Ahead = 20;

    /// <summary>Degrees by which the camera turns away from such a building.</summary>
    private const float Aside = 45;

    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly IBuildApplyView placement = null!;
    [Inject] private readonly Mission.CommonGameUI.ICommonGameUIController game = null!;

    private float timer;

    [SelectiveString("BuildingTypes")]
    public required string BuildingType { get; init; }

    public override void StartProcess()
    {
        timer = SkipInterval;
        if (buildingManager.HasBuilding(BuildingType))
            Complete();
        else
        {
            base.StartProcess();
            LookPastOthers();
            Poll(Timer, Look);
        }
    }

    /// <summary>Turns the camera away from a building that the player looks at, as nothing can be placed there.</summary>
    private void LookPastOthers()
    {
        var (here, forward) = (Player.GetLocalPlayerPosition(), Maths.Normal(Maths.Flat(Camera.GetGameCameraForward())));
        foreach (var building in buildingManager.GetBuildingStates())
        {
            var way = Maths.Flat(building.state.position - here);
            var angle = Maths.SignedAngle(forward, way, Vector3.UnitY);
            if (way.Length() > InTheWay || MathF.Abs(angle) > Ahead)
                continue;
            LookAside(angle < 0 ? Aside : -Aside);
            return;
        }
    }

    private void Look()
    {
        if (buildingManager.HasBuilding(BuildingType))
        {
            Leave();
            Complete();
            return;
        }
        if (Question.IsActive())
            return;
        if (placement.GetTemporaryBuildingName() != BuildingType)
        {
            Tutorial.GoBack();
            return;
        }
        timer -= Timer;
        if (!UseSkip || timer > 0)
            return;
        timer = SkipInterval;
        OfferSkip();
    }

    /// <summary>Goes back to the game, as the next lesson points at buttons of the HUD.</summary>
    private void Leave()
    {
        if (!placement.IsActive())
            return;
        placement.Close();
        game.Open();
    }
}
