using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Mannequin;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Mannequin;

namespace Drelan.Kesh.Mission.Gallery;

/// <summary>
/// Live figures in a grid, one of them large. The chosen one and the one pointed at move; the others are drawn once, when they
/// come into sight. All figures and pictures go back when the screen closes.
/// </summary>
public sealed class Gallery : Component, ISubBean
{
    /// <summary>Figures in the cells at the same time. A frame has time for three pictures.</summary>
    private const int MostSitting = 4;

    /// <summary>Degrees a second.</summary>
    private const float TurnSpeed = 120;

    private const float Apart = 50;

    private static readonly Vector3 cellsPlace = new(-1000, -1100, 100);
    private static readonly Vector3 largePlace = new(-1800, -1000, 0);

    [Inject] private readonly IMannequinManager mannequinManager = null!;

    private readonly List<GalleryCell> made = [];
    private IReadOnlyList<Exhibit> exhibits = [];
    private Portrait? large;

    /// <summary>Makes a <see cref="GalleryCell"/>.</summary>
    public Template Cell { get; set; } = null!;

    public SceneObject Grid { get; set; } = null!;

    public ScrollView Window { get; set; } = null!;

    public TexturePicture Figure { get; set; } = null!;

    /// <summary>Shown where nobody sits for the large picture.</summary>
    public Image Icon { get; set; } = null!;

    public Label Name { get; set; } = null!;

    public Label About { get; set; } = null!;

    public PreviewTurning Turning { get; set; } = null!;

    /// <summary>They turn the large figure for as long as they are held.</summary>
    public (Button Left, Button Right) Turns { get; set; }

    /// <summary>Everything about the chosen one.</summary>
    public SceneObject Card { get; set; } = null!;

    /// <summary>What the card lies on.</summary>
    public SceneObject Paper { get; set; } = null!;

    /// <summary>What can be done with it.</summary>
    public SceneObject Deeds { get; set; } = null!;

    /// <summary>Above the board; none but one for most.</summary>
    public IReadOnlyList<Toggle> Tabs { get; set; } = [];

    /// <summary>Kinds of exhibits, above the grid.</summary>
    public IReadOnlyList<Toggle> Kinds { get; set; } = [];

    /// <summary>Said where there is nothing to see.</summary>
    public Label Nothing { get; set; } = null!;

    public Exhibit? Chosen { get; private set; }

    /// <summary>Told of every choice, also that of <see cref="Choose"/>.</summary>
    public Action<Exhibit>? Changed { get; set; }

    /// <summary>Shows others from now on, with nothing chosen.</summary>
    /// <param name="nothing">Said when there are none.</param>
    public void Show(IReadOnlyList<Exhibit> exhibits, string nothing = "")
    {
        this.exhibits = exhibits;
        while (made.Count < exhibits.Count)
            made.Add(Cell.Instantiate(Grid).Get<GalleryCell>()!);
        for (var i = 0; i < made.Count; i++)
        {
            var cell = made[i];
            cell.Clear();
            cell.SceneObject.SetActive(i < exhibits.Count);
            cell.Tile.IsChosen = false;
            if (i >= exhibits.Count)
                continue;
            cell.Show(exhibits[i], mannequinManager, cellsPlace + new Vector3(Apart * i, 0, 0));
            cell.Widget.Clicked = () => Choose(cell.Exhibit!.Id);
        }
        Window.Offset = default;
        Nothing.Text = exhibits.Count == 0 ? nothing : "";
        Card.SetActive(false);
        Paper.SetActive(exhibits.Count > 0);
        Nothing.SceneObject.SetActive(exhibits.Count == 0);
        Chosen = null;
        large?.Clear();
    }

    /// <summary>Shows one of them large. An unknown id changes nothing.</summary>
    public void Choose(string id)
    {
        if (exhibits.FirstOrDefault(exhibit => exhibit.Id == id) is not { } exhibit)
            return;
        Chosen = exhibit;
        for (var i = 0; i < exhibits.Count; i++)
            made[i].Tile.IsChosen = made[i].Exhibit == exhibit;
        Card.SetActive(true);
        (Name.Text, About.Text) = (exhibit.Name, exhibit.About);
        (Icon.Sprite, Icon.Color) = (exhibit is { Sitter: null, Icon: { } icon } ? Icons.Get(icon) : null, exhibit.IconColor);
        Icon.Enabled = Icon.Sprite is not null;
        large?.Leave();
        Changed?.Invoke(exhibit);
    }

    /// <summary>Arrows walk over the grid, Tab shows the next kind, and Enter does with the chosen one what its button does.</summary>
    public void HearKeys()
    {
        var step = GridKeys.Step(Grid);
        var next = made.FindIndex(cell => cell.Tile.IsChosen) + step;
        if (step != 0 && next >= 0 && next < exhibits.Count)
        {
            Choose(exhibits[next].Id);
            GridKeys.Reveal(made[next]);
        }
        else if (Kinds.Count > 0 && GridKeys.IsPressed(Grid, Key.Tab))
            ShowNextKind();
        else if (GridKeys.IsPressed(Grid, Key.Enter))
            Deeds.GetBelow<Button>()?.Click();
    }

    protected override void OnLateUpdate()
    {
        var window = Window.Rect().ScreenRect;
        var sitting = 0;
        foreach (var cell in made)
            sitting += cell.IsSitting ? 1 : 0;
        for (var i = 0; i < exhibits.Count; i++)
        {
            var (cell, wasSitting) = (made[i], made[i].IsSitting);
            cell.Advance(!window.Cut(cell.Rect().ScreenRect).IsEmpty, sitting < MostSitting);
            sitting += (cell.IsSitting ? 1 : 0) - (wasSitting ? 1 : 0);
        }
        ShowLarge();
    }

    protected override void OnEnabled() => Engine.Module<Screen>().Resized += Clear;

    protected override void OnDisabled()
    {
        Engine.Module<Screen>().Resized -= Clear;
        Clear();
    }

    private void ShowNextKind()
    {
        var seen = Kinds.Where(static kind => kind.SceneObject.ActiveSelf).ToList();
        seen[(seen.FindIndex(static kind => kind.IsOn) + 1) % seen.Count].IsOn = true;
    }

    /// <summary>Gives all figures and pictures back. What is still seen is drawn anew, as finely as the window is now.</summary>
    private void Clear()
    {
        if (!mannequinManager.IsAlive())
            return;
        foreach (var cell in made)
            cell.Clear();
        large?.Clear();
        Turning.Model = null;
    }

    private void ShowLarge()
    {
        if (Chosen?.Sitter is { } sitter)
        {
            large ??= new(mannequinManager, largePlace);
            if (large.Figure is null)
            {
                large.Take(sitter, Figure.RectTransform.ScreenRect.Size, moves: true);
                if (large.Figure is not null)
                    large.Figure.BlockRotation = false;
                Turning.Model = large.Figure;
            }
            large.Advance();
            if (Turns.Left.State == WidgetState.Pressed)
                Turn(1);
            if (Turns.Right.State == WidgetState.Pressed)
                Turn(-1);
        }
        (Figure.Texture, Figure.Enabled) = (large?.Texture, large is { IsReady: true } && Chosen?.Sitter is not null);
    }

    private void Turn(int direction) => large!.Figure?.RotateMannequin(direction * TurnSpeed * Engine.Clock.UnscaledDelta);
}
