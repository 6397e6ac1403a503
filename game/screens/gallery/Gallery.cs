using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Mannequin;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Mannequin;

namespace Drelan.Kesh.Mission.Gallery;

/// <summary>
/// Shows live figures in a grid, and the chosen one large. Only the chosen figure and the one below the pointer move. The others are drawn
/// once, when they come into view. All figures and textures are returned when the screen closes.
/// </summary>
public sealed class Gallery : Component, ISubBean
{
    /// <summary>Largest number of figures in the cells at the same time. A frame has time for three pictures.</summary>
    private const int MostSitting = 4;

    /// <summary>Turning speed of the large figure, in degrees a second.</summary>
    private const float TurnSpeed = 120;

    private const float Apart = 50;

    private static readonly Vector3 cellsPlace = new(-1000, -1100, 100);
    private static readonly Vector3 largePlace = new(-1800, -1000, 0);

    [Inject] private readonly IMannequinManager mannequinManager = null!;

    /// <summary>Keeps players who press Enter twice to open the shop, or to look at something in it, from buying what it shows.</summary>
    private readonly ClickTimer sinceShown = new();

    private readonly List<GalleryCell> made = [];
    private IReadOnlyList<Exhibit> exhibits = [];
    private Portrait? large;

    public Template Cell { get; set; } = null!;

    public SceneObject Grid { get; set; } = null!;

    public ScrollView Window { get; set; } = null!;

    public TexturePicture Figure { get; set; } = null!;

    /// <summary>Shown instead of the large picture if the exhibit has no figure.</summary>
    public Image Icon { get; set; } = null!;

    public Label Name { get; set; } = null!;

    public Label About { get; set; } = null!;

    public PreviewTurning Turning { get; set; } = null!;

    /// <summary>The buttons that turn the large figure while they are held.</summary>
    public (Button Left, Button Right) Turns { get; set; }

    /// <summary>The card with everything about the chosen exhibit.</summary>
    public SceneObject Card { get; set; } = null!;

    /// <summary>The background of the card.</summary>
    public SceneObject Paper { get; set; } = null!;

    /// <summary>The buttons for the chosen exhibit.</summary>
    public SceneObject Actions { get; set; } = null!;

    /// <summary>The tabs above the board. Most galleries have only one.</summary>
    public IReadOnlyList<Toggle> Tabs { get; set; } = [];

    /// <summary>The buttons above the grid that choose the kind of exhibits.</summary>
    public IReadOnlyList<Toggle> Kinds { get; set; } = [];

    /// <summary>The text for an empty gallery.</summary>
    public Label Nothing { get; set; } = null!;

    public Exhibit? Chosen { get; private set; }

    /// <summary>Called for every choice, including those by <see cref="Choose"/>.</summary>
    public Action<Exhibit>? Changed { get; set; }

    /// <summary>Replaces the exhibits. None of them is chosen at first.</summary>
    /// <param name="nothing">The text that is shown if there are no exhibits.</param>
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
            cell.SetChosen(false);
            if (i >= exhibits.Count)
                continue;
            cell.Show(exhibits[i], mannequinManager, cellsPlace + new Vector3(Apart * i, 0, 0));
            cell.Widget.Clicked = () =>
            {
                Choose(cell.Exhibit!.Id);
                sinceShown.Restart();
            };
        }
        Window.Offset = default;
        Nothing.Text = exhibits.Count == 0 ? nothing : "";
        Card.SetActive(false);
        Paper.SetActive(exhibits.Count > 0);
        Nothing.SceneObject.SetActive(exhibits.Count == 0);
        Chosen = null;
        large?.Clear();
    }

    /// <summary>Shows an exhibit large. An unknown id changes nothing.</summary>
    public void Choose(string id)
    {
        if (exhibits.FirstOrDefault(exhibit => exhibit.Id == id) is not { } exhibit)
            return;
        Chosen = exhibit;
        for (var i = 0; i < exhibits.Count; i++)
            made[i].SetChosen(made[i].Exhibit == exhibit);
        Card.SetActive(true);
        (Name.Text, About.Text) = (exhibit.Name, exhibit.About);
        (Icon.Sprite, Icon.Color) = (exhibit is { Model: null, Icon: { } icon } ? Icons.Get(icon) : null, exhibit.IconColor);
        Icon.Enabled = Icon.Sprite is not null;
        large?.Leave();
        Changed?.Invoke(exhibit);
    }

    /// <summary>
    /// Handles the keyboard: arrows move through the grid, and Enter presses the button for the chosen exhibit. Tab shows the next kind.
    /// After the last kind, it shows the other tab, if there is one.
    /// </summary>
    public void HandleKeys()
    {
        if (GridKeys.Next(Grid, made, made.FindIndex(static cell => cell.Tile.IsChosen)) is var next and >= 0)
        {
            Choose(exhibits[next].Id);
            GridKeys.Reveal(made[next]);
        }
        else if (Kinds.Count + Tabs.Count > 1 && GridKeys.IsPressed(Grid, Key.Tab))
            ShowNext();
        else if (GridKeys.IsPressed(Grid, Key.Enter) && !sinceShown.IsDoubleClick)
            Actions.GetBelow<Button>()?.Click();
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

    protected override void OnEnabled()
    {
        Engine.Module<Screen>().Resized += Clear;
        sinceShown.Restart();
    }

    protected override void OnDisabled()
    {
        Engine.Module<Screen>().Resized -= Clear;
        Clear();
    }

    private void ShowNext()
    {
        var seen = Kinds.Where(static kind => kind.SceneObject.ActiveSelf).ToList();
        var next = seen.Skip(seen.FindIndex(static kind => kind.IsOn) + 1).FirstOrDefault();
        (next ?? seen.FirstOrDefault())?.IsOn = true;
        if (next is null)
            Tabs.FirstOrDefault(static tab => !tab.IsOn)?.IsOn = true;
    }

    /// <summary>
    /// Returns all figures and textures. What is still visible is drawn again, in the resolution that fits the current window.
    /// </summary>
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
        if (Chosen?.Model is { } model)
        {
            large ??= new(mannequinManager, largePlace);
            if (large.Figure is null)
            {
                large.Take(model, Figure.RectTransform.ScreenRect.Size, moves: true);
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
        (Figure.Texture, Figure.Enabled) = (large?.Texture, large is { IsReady: true } && Chosen?.Model is not null);
    }

    private void Turn(int direction) => large!.Figure?.RotateMannequin(direction * TurnSpeed * Engine.Clock.UnscaledDelta);
}
