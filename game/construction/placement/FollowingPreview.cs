using System.Numerics;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Shows the preview of the building that the player places where he looks, and tells him why it can't stand there.</summary>
internal sealed class FollowingPreview(PreviewPlacing placing, PlacementCheck check, SnapMarks marks, ReasonLine reason)
{
    /// <summary>While the preview rests, the player looks within this many metres of the same point.</summary>
    private const float RestRadius = 1.2f;

    private IBuildingInfo info = null!;
    private bool movesPost;
    private float turned;
    private Vector3? snapPoint;
    private Vector3 lookedAt;
    private Vector3? restsAt;

    /// <summary>Creates the preview of a building.</summary>
    public required Func<IBuildingInfo, BuildingPreview> Make { get; init; }

    /// <summary>Called with each new preview, and with null when the preview is removed.</summary>
    public required Action<BuildingPreview?> Changed { get; init; }

    /// <summary>Called when the preview snaps to another piece.</summary>
    public required Action Snapped { get; init; }

    /// <summary>
    /// The preview, which is inactive where there is no place for it. Null if the player places nothing, or looks at nothing in his reach.
    /// </summary>
    public BuildingPreview? Shown { get; private set; }

    /// <summary>The piece that the preview stands on or joins; null for bare ground.</summary>
    public AnchoredBuilding? Target { get; private set; }

    /// <summary>Text key of why the building can't be put up here; null if it can.</summary>
    public string? Refusal { get; private set; }

    /// <summary>Whether the player still looks at the place where he has just put up a piece. Refusals are not shown then.</summary>
    public bool IsResting => restsAt is not null;

    /// <summary>Called once a frame.</summary>
    /// <param name="reach">How far away the player can build, in metres.</param>
    /// <param name="movesPost">Whether the building is the boundary post, which the player moves.</param>
    public void Follow(Aim aim, IBuildingInfo info, float reach, bool movesPost)
    {
        (this.info, this.movesPost, lookedAt) = (info, movesPost, aim.Point);
        if (restsAt is { } place && aim.AwayFrom(place) > RestRadius)
            restsAt = null;
        if (Shown is null)
            Changed(Shown = Make(info));
        var isField = info.IsFieldBuilding();
        if (!isField)
            aim = marks.FindAimed(aim) ?? placing.Assist(Shown, aim, turned);
        Target = aim.Target;
        var hasPlace = placing.Place(Shown, aim, isField, turned);
        Shown.Object.SetActive(hasPlace);
        if (placing.Point is { } point && point != snapPoint)
            Snapped();
        snapPoint = placing.Point;
        if (!isField)
            marks.Show(Shown, aim.Eye, reach, snapPoint);
        if (hasPlace)
            Refresh();
        else
            reason.Show(Refusal = PlacementRules.MissingSupport(Shown.Piece.PartType, Target?.PartType));
        // A preview on top of furniture is hidden too: few players want to put a second table on the first.
        if (!IsResting || Refusal is null && Target?.IsFurniture() != true)
            return;
        Shown.Object.SetActive(false);
        reason.Show(null);
    }

    /// <summary>Checks again whether the building can stand where the preview is.</summary>
    public void Refresh()
    {
        if (Shown is not { Object.ActiveSelf: true } preview)
            return;
        var facts = check.Of(preview, info, Target, placing, movesPost);
        Refusal = PlacementRules.Refusal(facts);
        preview.Tint(Refusal is null ? facts.Stability : 0);
        reason.Show(Refusal);
    }

    public void Turn()
    {
        if (Shown is not null)
            turned = Maths.Repeat(turned + 90 * (int)Shown.Piece.Plan.Turns, 360);
    }

    /// <summary>Undoes all calls of <see cref="Turn"/>.</summary>
    public void TurnBack() => turned = 0;

    /// <summary>Hides a refused preview until the player looks at another place. Called when he has put up a piece.</summary>
    public void Rest() => restsAt = lookedAt;

    /// <summary>Shows refusals again, although the player still looks at the same place.</summary>
    public void EndRest() => restsAt = null;

    public void Remove()
    {
        Shown?.Object.Destroy();
        (Shown, Target, snapPoint, restsAt) = (null, null, null, null);
        marks.Hide();
        Changed(null);
        reason.Show(null);
    }
}
