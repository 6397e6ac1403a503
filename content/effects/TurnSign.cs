using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;
using Drelan.Kesh.Content.Meshes;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.Dialogs;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.TargetMark;
using static Drelan.Kesh.Content.Meshes.Shorthand;

namespace Drelan.Kesh.Content.Effects;

/// <summary>
/// An arrow in front of the camera that shows the way to a goal like a road sign: straight on, round a corner, or back. It
/// disappears while the arrow over one of the goals is visible, while the player can speak with whom he looks for, and during talks.
/// </summary>
public sealed class TurnSign : Component
{
    /// <summary>Angle between two shapes of the arrow, in degrees.</summary>
    private const int Step = 5;

    /// <summary>Distance up to which the arrow over a goal is easy to see, even between branches, in metres.</summary>
    private const float ArrowInSightDistance = 12;

    /// <summary>Horizontal distance from a goal within which the player can speak with the character there, in metres.</summary>
    private const float TalkDistance = 6;

    /// <summary>
    /// The part of the screen that texts above the player cover: from this height on, and up to this distance from the middle, as
    /// shares of the screen.
    /// </summary>
    private const float WordsFrom = 0.7f, WordsAside = 0.17f;

    /// <summary>Seconds in which the arrow appears or disappears.</summary>
    private const float FadeSeconds = 0.2f;

    /// <summary>
    /// Seconds for which the arrow over a goal has to be hidden before this one appears, and visible before this one disappears.
    /// Otherwise, it would flash while the camera turns past a pole or the player's back.
    /// </summary>
    private const float HiddenSeconds = 0.35f, SeenSeconds = 1;

    private const float Thickness = 0.05f, Width = 0.1f, HeadWidth = 0.27f, HeadLength = 0.34f;

    /// <summary>Length of the stem before the bend, radius of the bend, and length behind it, in metres.</summary>
    private const float Stem = 0.34f, Bend = 0.26f, Rest = 0.06f;

    private static readonly Mesh[] shapes =
    [
        .. Enumerable.Range(-180 / Step, 360 / Step + 1)
            .Select(turn => new Mesh(mesh => Carve(mesh, turn * Step)) { NeverSimplified = true }),
    ];

    private ICameraManager cameraManager = null!;
    private IWorldTargetMarkManager arrows = null!;
    private IDialogsView talk = null!;
    private MeshRenderer shape = null!;
    private InteractMenuController menu = null!;

    /// <summary>
    /// The layers that hide an arrow: those whose things always do, and those whose things dissolve close to the camera.
    /// </summary>
    private int firm, thin;

    /// <summary>Whether this arrow appears or stays, as the player sees none over a goal. It disappears otherwise.</summary>
    private bool isNeeded;

    /// <summary>Seconds for which <see cref="isNeeded"/> has been wrong. They count down while it is right.</summary>
    private float wrongFor;

    /// <summary>The share of its size that the arrow has.</summary>
    private float shown;

    public float Size { get; set; } = 0.33f;

    protected override void OnStart()
    {
        (cameraManager, arrows) =
            (SceneContext.Instance.GetBean<ICameraManager>(), SceneContext.Instance.GetBean<IWorldTargetMarkManager>());
        talk = SceneContext.Instance.GetBean<IDialogsView>();
        menu = SceneContext.Instance.GetBean<ICommonGameView>().GetInteractMenuController();
        shape = SceneObject.Get<MeshRenderer>()!;
        firm = Engine.Layers.Mask([.. GameLayers.Ground]);
        thin = ~(firm | Engine.Layers.Mask(GameLayers.Border, GameLayers.Preview, GameLayers.CameraObstacles));
        Transform.LocalScale = Vector3.Zero;
    }

    protected override void OnDisabled() => Hide();

    protected override void OnLateUpdate()
    {
        var marks = arrows.GetMarks();
        if (marks.Count == 0)
            return;
        var eye = cameraManager.GetGameCameraTransform();
        var player = cameraManager.GetFollowTarget()?.Position ?? eye.Position;
        var (isSeen, way) = (false, Vector3.Zero);
        for (var i = 0; i < marks.Count; i++)
        {
            var goal = marks[i].Transform;
            isSeen = isSeen || IsOffered(goal.Position, player) || IsSeen(goal, eye.Position, player);
            // The goal that is nearest to the player, not to the camera: it stays the same while he looks round.
            if (i == 0 || Vector3.Distance(goal.Position, player) < way.Length())
                way = goal.Position - player;
        }
        if (talk.IsActive())
            Hide();
        else
            Fade(isSeen);
        Transform.LocalScale = new(Size * shown);
        if (shown == 0)
            return;
        Transform.Rotation = eye.Rotation;
        var (right, forward) = (Maths.Flat(eye.Right), Maths.Flat(eye.Forward));
        var turn = MathF.Atan2(Vector3.Dot(way, right), Vector3.Dot(way, forward)) * Maths.ToDegrees;
        shape.Mesh = shapes[(int)MathF.Round((turn + 180) / Step)];
        // Builds the shape at once. The renderer would build it on another thread, and leave out the arrow until then.
        _ = shape.Mesh.Data;
    }

    private void Hide() => (isNeeded, wrongFor, shown) = (false, 0, 0);

    /// <param name="isSeen">Whether the arrow over a goal is visible now.</param>
    private void Fade(bool isSeen)
    {
        var passed = Engine.Clock.Delta;
        wrongFor = MathF.Max(0, wrongFor + (isSeen == isNeeded ? passed : -passed));
        if (wrongFor > (isNeeded ? SeenSeconds : HiddenSeconds))
            (isNeeded, wrongFor) = (!isNeeded, 0);
        shown = Math.Clamp(shown + (isNeeded ? 1 : -1) * passed / FadeSeconds, 0, 1);
    }

    private bool IsOffered(Vector3 goal, Vector3 player) =>
        Maths.Flat(goal - player).Length() < TalkDistance
        && menu.GetElementByInteractionType(InteractionType.StaticNpcDialog) is not null;

    /// <summary>Whether the arrow over a goal is easy to see: in the middle and on both sides.</summary>
    private bool IsSeen(Transform arrow, Vector3 eye, Vector3 player) =>
        arrow.LocalScale.X > 0 && Vector3.Distance(player, arrow.Position) < ArrowInSightDistance
        && IsClear(arrow.ToWorld(new(0, 0.5f, 0)), eye, player)
        && IsClear(arrow.ToWorld(new(-0.25f, 0.5f, 0)), eye, player)
        && IsClear(arrow.ToWorld(new(0.25f, 0.5f, 0)), eye, player);

    /// <summary>
    /// Whether the camera sees a point. It does not see what is behind the player, a hill or a pole, or behind the texts above the
    /// player or the options beside him.
    /// </summary>
    private bool IsClear(Vector3 point, Vector3 eye, Vector3 player)
    {
        var (seen, pixel, way) = (cameraManager.WorldToViewportPoint(point), cameraManager.WorldToScreenPoint(point), point - eye);
        // Figures, poles and trees dissolve close to the camera.
        var near = Vector3.Distance(eye, player) / 2;
        return cameraManager.IsInCameraFrustrum(point) && (seen.Y < WordsFrom || MathF.Abs(seen.X - 0.5f) > WordsAside)
            && !menu.OptionsHolder.Rect().ScreenRect.Contains(new(pixel.X, pixel.Y))
            && !Engine.Physics.Raycast(eye, way, out _, way.Length(), firm)
            && !Engine.Physics.Raycast(eye + Maths.Normal(way) * near, way, out _, way.Length() - near, thin);
    }

    /// <summary>Builds a bent arrow, cut out of a board with a red inlay. Its origin is the middle of its outline.</summary>
    /// <param name="turn">Angle of the bend in degrees, to the right.</param>
    private static void Carve(MeshBuilder mesh, int turn)
    {
        (mesh.ColourSpread, mesh.Glow) = (0.02f, 70);
        var side = turn < 0 ? -1 : 1;
        var angle = MathF.Abs(turn) * Maths.ToRadians;
        // The middle line of the stem from its foot on, and its direction at each point.
        List<(Vector2 Place, Vector2 Way)> line = [(Vector2.Zero, Vector2.UnitY)];
        for (var i = 0; i <= 12; i++)
        {
            var (sine, cosine) = MathF.SinCos(angle * i / 12);
            line.Add((new((1 - cosine) * Bend, Stem + sine * Bend), new(sine, cosine)));
        }
        var (end, way) = line[^1];
        var neck = end + way * Rest;
        line.Add((neck, way));
        var tip = neck + way * HeadLength;
        var barb = new Vector2(way.Y, -way.X) * HeadWidth;
        Vector2[] outline = [.. line.Select(point => point.Place), tip, neck + barb, neck - barb];
        var middle = (new Vector2(outline.Min(point => point.X), outline.Min(point => point.Y))
            + new Vector2(outline.Max(point => point.X), outline.Max(point => point.Y))) / 2;

        for (var i = 0; i + 1 < line.Count; i++)
            Board(Across(line[i], -1), Across(line[i], 1), Across(line[i + 1], 1), Across(line[i + 1], -1), WorldArrows.Honey, 0);
        Board(neck - barb, neck + barb, tip, tip, WorldArrows.Honey, 0);
        for (var i = 0; i + 1 < line.Count; i++)
            Board(
                Across(line[i], -0.5f), Across(line[i], 0.5f), Across(line[i + 1], 0.5f), Across(line[i + 1], -0.5f), Palette.Red, 0.006f);
        Board(Inner(neck - barb), Inner(neck + barb), Inner(tip), Inner(tip), Palette.Red, 0.006f);

        Vector2 Inner(Vector2 corner) => Vector2.Lerp((tip + neck * 2) / 3, corner, 0.55f);

        static Vector2 Across((Vector2 Place, Vector2 Way) point, float share) =>
            point.Place + new Vector2(point.Way.Y, -point.Way.X) * (Width * share);

        void Board(Vector2 a, Vector2 b, Vector2 c, Vector2 d, Color colour, float above)
        {
            var inside = At((a + b + c + d) / 4, 0);
            Vector2[] corners = [a, b, c, d];
            mesh.Quad(
                At(a, -Thickness - above), At(b, -Thickness - above), At(c, -Thickness - above), At(d, -Thickness - above), colour, inside);
            if (above > 0)
                return;
            for (var i = 0; i < 4; i++)
                mesh.Quad(At(corners[i], -Thickness), At(corners[(i + 1) % 4], -Thickness), At(corners[(i + 1) % 4], Thickness),
                    At(corners[i], Thickness), colour, inside);
        }

        Vector3 At(Vector2 corner, float depth) => Vec((corner.X - middle.X) * side, corner.Y - middle.Y, depth);
    }
}
