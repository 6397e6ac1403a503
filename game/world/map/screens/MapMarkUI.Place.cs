using System.Numerics;

namespace Drelan.Kesh.Mission.Map;

/// <summary>Places the icon on the map. The icon of a mark beyond the edge can stay at the edge, to show the way.</summary>
public sealed partial class MapMarkUI
{
    /// <summary>Distance from the middle of the small map at which the icons of followed marks are held, in canvas units.</summary>
    private const float TrackedRadius = 118;

    /// <summary>Distance from the middle of the small map at which the icons of characters from quests are held, in canvas units.</summary>
    private const float NPCRadius = 108;

    /// <summary>How much of a line's height the letters of a name cover, as a share.</summary>
    private const float LetterHeight = 0.7f;

    /// <summary>Width between two names in the same line, in units of the label.</summary>
    private const float NameGap = 10;

    /// <summary>
    /// Where the name stands right below the icon, as the label's <see cref="RectTransform.AnchoredPosition"/> and
    /// <see cref="RectTransform.LocalPosition"/>. Null until the name is placed for the first time.
    /// </summary>
    private (Vector2 Anchored, Vector3 Local)? ownNamePlace;

    /// <summary>How far the name stands below its own place, in screen pixels.</summary>
    private float loweredBy;

    /// <summary>Whether the map shows the name of a friend at this icon.</summary>
    public bool ShowsPlayerName => MapMark.IsPlayer(Mark.markType) && Label.SceneObject.ActiveSelf && Seen.ActiveSelf;

    /// <summary>The area that the letters of the name cover, with half a gap on both sides, in screen pixels.</summary>
    public Rect NameArea { get; private set; }

    /// <param name="bound">The area that the icon must not leave on the large map.</param>
    public void UpdateTransform(RectTransform bound, bool isFull)
    {
        // Which mark is the local player's is known only when his character is there.
        if (isMine != Mark.IsMyPlayer())
            Init(Mark);
        // The icon of the local player lies above those of his friends.
        if (isMine && SceneObject.Parent!.Children[^1] != SceneObject)
            SceneObject.SetLast();
        if (Mark.markType == MarkType.Tomb)
            ShowTime();
        var place = mapManager.WorldToCanvas(Mark.GetWorldPosition());
        if (Mark.markType == MarkType.NPC)
            PlaceSomebody(place, bound, isFull);
        else if (isFull)
            PlaceOnFull(place, bound);
        else
            PlaceOnSmall(place);
        if (MapMark.IsPlayer(Mark.markType))
            Turn(isMine ? cameraManager.GetGameCameraForward() : Mark.Player?.Transform.Forward ?? Vector3.UnitZ);
    }

    /// <summary>
    /// Finds the <see cref="NameArea"/> right below the icon and the arrow that points beyond the edge. The name itself is only moved by
    /// <see cref="ShowName"/>, as each move has the whole interface painted again.
    /// </summary>
    public void ResetName()
    {
        var line = Label.Rect();
        ownNamePlace ??= (line.AnchoredPosition, line.LocalPosition);
        var middle = line.Parent!.ToWorld(ownNamePlace.Value.Local) + new Vector3(line.Rect.Centre, 0) * line.Scale;
        var size = new Vector2(Label.WantedWidth + NameGap, line.Height * LetterHeight) * line.Scale.X;
        NameArea = new(middle.X - size.X / 2, middle.Y - size.Y / 2, size.X, size.Y);
        loweredBy = 0;
        if (Beyond.ActiveSelf)
            LowerName(MathF.Max(0, NameArea.Top - MathF.Min(SceneObject.Rect().ScreenRect.Y, Beyond.Children[0].Rect().ScreenRect.Y)));
    }

    public void LowerName(float pixels) => (NameArea, loweredBy) = (NameArea.Move(0, -pixels), loweredBy + pixels);

    public void ShowName() =>
        Label.Rect().AnchoredPosition = ownNamePlace!.Value.Anchored - new Vector2(0, loweredBy / Label.Transform.Parent!.Scale.Y);

    private void PlaceOnFull(Vector2 place, RectTransform bound)
    {
        var held = isMine ? place : Held(place, bound);
        // Beyond the edge, icons become smaller. That of a tomb doesn't, so that the player can read how long the tomb stays.
        var beyond = Mark.markType == MarkType.Tomb ? 0 : Vector2.Distance(place, held);
        var scale = 1 - 0.5f * Math.Clamp(beyond / 100, 0, 1);
        Put(held, scale, place - held);
        // The name of a friend stays readable there.
        if (MapMark.IsPlayer(Mark.markType))
            Label.Transform.LocalScale = new(1 / scale);
        IsInSight = Mark.markType != MarkType.StartPoint;
    }

    private void PlaceOnSmall(Vector2 place)
    {
        var (middle, radius) =
            (mapManager.WorldToCanvas(mapManager.GetMapCameraPosition()), mapManager.CanvasScaleFactor() * TrackedRadius);
        var isNear = Vector2.Distance(place, middle) <= radius;
        Put(isTracked ? Within(place, middle, radius) : place, SmallScale);
        IsInSight = isNear || isTracked;
    }

    private void PlaceSomebody(Vector2 place, RectTransform bound, bool isFull)
    {
        var isLost = Mark.IsSearched && !npcManager.GetWalkingNPCPosition(out _, Mark.taskUnit!.GetName());
        var held = isFull ? Held(place, bound)
            : Within(place, mapManager.WorldToCanvas(mapManager.GetMapCameraPosition()), mapManager.CanvasScaleFactor() * NPCRadius);
        var isBeyond = isLost || Vector2.DistanceSquared(held, place) > 0.01f;
        IsInSight = true;
        Icon.Sprite = isBeyond ? Looks.Way : Mark.IsSearched ? Looks.Area : Looks.Somebody(IconOf(Mark.taskUnit?.GetName()));
        Put(held, isFull
            ? isBeyond ? 1 : (Mark.IsSearched ? 5 : 1) / MathF.Max(mapManager.GetScaledZoom(), 0.1f)
            : !isBeyond && Mark.IsSearched ? 1.2f : 0.6f);
        if (isBeyond)
            Turn(isLost ? Mark.npcDirection : Mark.GetWorldPosition() - mapManager.GetMapCameraPosition());
        else
            Icon.Transform.LocalRotation = Quaternion.Identity;
    }

    private const float SmallScale = 2 / 3f;

    /// <param name="beyond">The way on to the mark's own place, if that is beyond the edge.</param>
    private void Put(Vector2 place, float scale, Vector2 beyond = default)
    {
        Transform.Position = new(place, 0);
        Transform.LocalScale = new(scale);
        Beyond.SetActive(beyond != Vector2.Zero);
        Beyond.Transform.LocalRotation = Pointing(beyond.X, beyond.Y);
    }

    /// <summary>Turns the icon until its upper side points in this direction of the world.</summary>
    private void Turn(Vector3 way) => Icon.Transform.LocalRotation = Pointing(way.X, way.Z);

    /// <summary>Returns the rotation after which the upper side points in a direction.</summary>
    private static Quaternion Pointing(float right, float up) => Maths.Euler(0, 0, MathF.Atan2(-right, up) * Maths.ToDegrees);

    private static Vector2 Held(Vector2 place, RectTransform bound) => Vector2.Clamp(place, bound.ScreenRect.Min, bound.ScreenRect.Max);

    private static Vector2 Within(Vector2 place, Vector2 middle, float radius) =>
        middle + (place - middle) * MathF.Min(1, radius / MathF.Max(Vector2.Distance(place, middle), 0.001f));
}
