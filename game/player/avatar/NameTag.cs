using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.GameCamera;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>
/// Scales the name over an avatar's head by its distance to the camera, so that it is readable from afar and not huge up close. Raises it
/// above the names of other avatars that it would cover.
/// </summary>
public sealed class NameTag : Component
{
    /// <summary>
    /// Height of the letters per metre of distance to the camera. They take up about a twenty-fifth of the picture's height.
    /// </summary>
    private const float HeightPerMetre = 0.044f;

    private const float MaxHeight = 4;

    /// <summary>
    /// Distance to the camera, in metres, up to which the name is hidden. A player who stands this close is mostly below the picture, and
    /// his name would lie over the buttons at its lower edge. The name has its full size from one metre further away.
    /// </summary>
    private const float HiddenDistance = 1;

    /// <summary>
    /// Distance to the camera, in metres, from which the name is drawn on top of everything, so that trees don't hide it.
    /// </summary>
    private const float OnTopDistance = 14;

    /// <summary>
    /// Width of an average letter and of a Chinese, Japanese or Korean one, and height that the letters cover, as shares of the text's height.
    /// </summary>
    private const float LetterWidth = 0.36f, WideLetterWidth = 0.72f, LetterHeight = 0.8f;

    /// <summary>The first of the wide letters.</summary>
    private const char FirstWide = '\u2e80';

    /// <summary>How fast a name rises or sinks when friends pass each other: a line in about a seventh of a second.</summary>
    private const float RisingSpeed = 0.3f;

    /// <summary>All names, in a fixed order: each makes way for those before it, whoever is nearer.</summary>
    private static readonly PerGame<List<NameTag>> all = new(() => []);

    private ICameraManager cameraManager = null!;
    private WorldText text = null!;

    /// <summary>The area that the name covers one metre in front of the camera. Empty if the name is invisible.</summary>
    private Rect area;

    /// <summary>How far the name has risen, one metre in front of the camera.</summary>
    private float raised;

    protected override void OnEnabled() => all.Value.Add(this);

    protected override void OnDisabled() => all.Value.Remove(this);

    protected override void OnStart() =>
        (cameraManager, text) = (SceneContext.Instance.GetBean<ICameraManager>(), SceneObject.Get<WorldText>()!);

    protected override void OnLateUpdate()
    {
        area = default;
        if (!text.Enabled)
            return;
        var distance = Vector3.Distance(cameraManager.GetGameCameraPosition(), Transform.Position);
        text.Height = Math.Min(distance * HeightPerMetre, MaxHeight) * Math.Clamp(distance - HiddenDistance, 0, 1);
        // Keep the lower edge in place: the text grows upwards, away from the head.
        text.Offset = new(0, text.Height / 2 + Raise(), 0);
        text.OnTop = distance > OnTopDistance;
    }

    /// <summary>Returns how far the name is above its own place, in metres.</summary>
    private float Raise()
    {
        var place = cameraManager.GetGameCameraTransform().ToLocal(Transform.Position);
        if (place.Z <= 0 || text.Height == 0)
            return 0;
        var width = 0f;
        foreach (var letter in text.Text)
            width += letter < FirstWide ? LetterWidth : WideLetterWidth;
        var size = new Vector2(width, LetterHeight) * text.Height / place.Z;
        var bottom = place.Y / place.Z;
        area = new(place.X / place.Z - size.X / 2, bottom, size.X, size.Y);
        var names = all.Value;
        for (var i = 0; names[i] != this; i++)
        {
            var other = names[i].area;
            if (other.IsEmpty || area.X >= other.Right || other.X >= area.Right || area.Y >= other.Top || other.Y >= area.Top)
                continue;
            area = area with { Y = other.Top };
            // The new place may be that of a name which was checked already.
            i = -1;
        }
        raised = Maths.MoveTowards(raised, area.Y - bottom, Engine.Clock.UnscaledDelta * RisingSpeed);
        return raised * place.Z;
    }
}
