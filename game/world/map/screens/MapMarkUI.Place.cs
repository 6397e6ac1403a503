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

    private Vector2? ownNamePlace;

    /// <summary>Whether the map shows the name of a friend at this icon.</summary>
    public bool ShowsPlayerName => MapMark.IsPlayer(Mark.markType) && Label.SceneObject.ActiveSelf && Seen.ActiveSelf;

    /// <summary>The area that the letters of the name cover, with half a gap on both sides, in screen pixels.</summary>
    public Rect NameArea
    {
        get
        {
            var line = Label.Rect().ScreenRect;
            var width = line.Width * (Label.WantedWidth + NameGap) / Label.Rect().Width;
            var height = line.Height * LetterHeight;
            return new(line.Centre.X - width / 2, line.Centre.Y - height / 2, width, height);
        }
    }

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

    /// <summary>Puts the name right below the icon.</summary>
    public void ResetName() => Label.Rect().AnchoredPosition = ownNamePlace ??= Label.Rect().AnchoredPosition;

    public void LowerName(float pixels) => Label.Transform.Position -= new Vector3(0, pixels, 0);

    private void PlaceOnFull(Vector2 place, RectTransform bound)
    {
        var held = isMine ? place : Held(place, bound);
        // Beyond the edge, icons become smaller. That of a tomb doesn't, so that the player can read how long the tomb stays.
        var beyond = Mark.markType == MarkType.Tomb ? 0 : Vector2.Distance(place, held);
        Put(held, 1 - 0.5f * Math.Clamp(beyond / 100, 0, 1));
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

    private void Put(Vector2 place, float scale)
    {
        Transform.Position = new(place, 0);
        Transform.LocalScale = new(scale);
    }

    /// <summary>Turns the icon until its upper side points in this direction of the world.</summary>
    private void Turn(Vector3 way) => Icon.Transform.LocalRotation = Maths.Euler(0, 0, MathF.Atan2(-way.X, way.Z) * Maths.ToDegrees);

    private static Vector2 Held(Vector2 place, RectTransform bound) => Vector2.Clamp(place, bound.ScreenRect.Min, bound.ScreenRect.Max);

    private static Vector2 Within(Vector2 place, Vector2 middle, float radius) =>
        middle + (place - middle) * MathF.Min(1, radius / MathF.Max(Vector2.Distance(place, middle), 0.001f));
}
