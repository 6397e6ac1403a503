using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Pool;

namespace Drelan.Kesh.Mission.CommonGameUI.Announcements;

/// <summary>A text that rises and, in the second half of its life, fades.</summary>
public sealed class TextAnnouncement : Announcement
{
    /// <summary>
    /// Reading time for each letter, in seconds, for a player who is busy with something else. The text fades in the second half of it.
    /// </summary>
    private const float SecondsPerLetter = 0.09f;

    /// <summary>Reading time for each Chinese, Japanese or Korean character, which says as much as several letters, in seconds.</summary>
    private const float SecondsPerCharacter = 0.2f;

    /// <summary>How much wider the plate is than its text, in canvas units.</summary>
    private const float PlateMargin = 44;

    /// <summary>Distance to keep from the edge of the screen, in pixels.</summary>
    private const float EdgeDistance = 10;

    [Inject] private readonly IPoolManager poolManager = null!;

    private float life;
    private float timeToDeath;
    private float side;

    /// <summary>Seconds of game time that a short text is visible. Long texts stay longer.</summary>
    public float Lifetime { get; set; } = 1;

    /// <summary>Speed of rising, in canvas units per second. Long texts are slower, so that they rise no further than short ones.</summary>
    public float FloatingSpeed { get; set; } = 1;

    public Label Label { get; set; } = null!;

    /// <summary>Background of the text, which keeps it readable over anything. Null if there is none.</summary>
    public Image? Plate { get; set; }

    /// <summary>Whether the text stands still and doesn't fade, because the player can't read it now.</summary>
    public bool IsPaused { get; set; }

    /// <summary>Whether a long text already fades, and has been visible for longer than a short one would be.</summary>
    public bool IsOld => timeToDeath < Math.Min(life / 2, life - Lifetime);

    /// <summary>Width of the text in canvas units. Long texts have several lines, which are as wide as the announcement.</summary>
    private float TextWidth => Label.Wraps ? Math.Min(Label.WantedWidth, Label.RectTransform.Width) : Label.WantedWidth;

    public void SetText(string text, Color color, bool isCurved)
    {
        (Label.Color, Label.Text) = (color, text);
        timeToDeath = life = Math.Max(Lifetime, text.Sum(letter => letter < '\u2e80' ? SecondsPerLetter : SecondsPerCharacter));
        side = isCurved ? Random.Shared.Next(2) * 2 - 1 : 0;
        if (Plate is not null)
            (Plate.Color, Plate.RectTransform.SizeDelta) =
                (Color.White, new(TextWidth + PlateMargin, Label.WantedHeight(TextWidth) + PlateMargin / 2));
    }

    /// <summary>Moves the text sideways if a part of it would be outside the screen.</summary>
    public void StayOnScreen()
    {
        var (place, width) = (Transform.Position, Engine.Module<Screen>().Width);
        var wanted = TextWidth + (Plate is null ? 0 : PlateMargin);
        var half = Math.Min(width / 2f, wanted * (this.Rect().Parent?.Scale.X ?? 1) / 2 + EdgeDistance);
        Transform.Position = place with { X = Math.Clamp(place.X, half, width - half) };
    }

    protected override void OnUpdate()
    {
        if (!IsLaunched() || IsPaused)
            return;
        var delta = Engine.Clock.Delta;
        timeToDeath -= delta;
        var left = life > 0 ? timeToDeath / life : 0;
        // World positions on a canvas are pixels: scale the canvas units.
        var step = delta * FloatingSpeed * (life > 0 ? Lifetime / life : 1) * (this.Rect().Parent?.Scale.X ?? 1);
        Transform.Position += step * new Vector3(left * side, 1, 0);
        var alpha = Math.Clamp(2 * left, 0, 1);
        Label.Color = Label.Color.WithAlpha(alpha);
        if (Plate is not null)
            Plate.Color = Color.White.WithAlpha(alpha);
        if (timeToDeath > 0)
            return;
        SceneObject.SetActive(false);
        poolManager.ReturnToPool(this);
    }
}
