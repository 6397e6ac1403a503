using System.Numerics;

namespace Drelan.Engine;

/// <summary>Shows one of several options, and all of them while it is open.</summary>
public sealed class DropDown : Widget, IPointerClick
{
    private readonly List<SceneObject> rows = [];
    private IReadOnlyList<string> options = [];
    private int value = -1;
    private (Vector2 Min, Vector2 Max, Vector2 Place, Vector2 Size) home;

    /// <summary>Called when another option is chosen, also by code.</summary>
    public Action<int>? Changed { get; set; }

    public Label? Caption { get; set; }

    /// <summary>The parent of all rows, active while the list is open. Its pivot has to be at the middle of its upper edge.</summary>
    public SceneObject? List { get; set; }

    /// <summary>Creates the row for an option. The row needs a <see cref="Button"/>.</summary>
    public Func<string, SceneObject>? MakeRow { get; set; }

    public IReadOnlyList<string> Options
    {
        get => options;
        set
        {
            options = value;
            this.value = Math.Min(this.value, value.Count - 1);
            ShowCaption();
        }
    }

    /// <summary>The index of the chosen option, or -1.</summary>
    public int Value
    {
        get => value;
        set
        {
            if (this.value == value || value < -1 || value >= options.Count)
                return;
            this.value = value;
            ShowCaption();
            Changed?.Invoke(value);
        }
    }

    public bool IsOpen => List is { ActiveSelf: true };

    public void OnPointerClick(Pointer pointer)
    {
        if (!Interactable)
            return;
        if (IsOpen)
            Close();
        else
            Open();
    }

    public void Open()
    {
        if (List is null || MakeRow is null)
            return;
        // Has to come before the rows: it closes the list that was opened last, which may be this one.
        Interface.CloseOnPressOutside(SceneObject, List, Close);
        for (var i = 0; i < options.Count; i++)
            AddRow(List, i);
        BringToFront(List);
        List.SetActive(true);
    }

    public void Close()
    {
        if (!List.IsAlive() || !IsOpen)
            return;
        List.SetActive(false);
        foreach (var row in rows)
            row.Destroy();
        rows.Clear();
        TakeBack(List);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Close();
    }

    /// <summary>Moves the open list above everything else on its canvas.</summary>
    private void BringToFront(SceneObject list)
    {
        var rect = list.Rect();
        home = (rect.AnchorMin, rect.AnchorMax, rect.AnchoredPosition, rect.SizeDelta);
        var width = rect.Width;
        list.SetParent(SceneObject.Root);
        rect.SetAnchors(Anchor.Centre, Anchor.Centre);
        rect.SizeDelta = rect.SizeDelta with { X = width };
        rect.Position = Below();
        list.SetLast();
    }

    private Vector3 Below()
    {
        var own = RectTransform.ScreenRect;
        return new(own.Centre.X, own.Bottom - 6 * RectTransform.Scale.Y, 0);
    }

    private void TakeBack(SceneObject list)
    {
        if (!SceneObject.IsAlive())
        {
            list.Destroy();
            return;
        }
        list.SetParent(SceneObject, keepWorldPose: false);
        var rect = list.Rect();
        rect.SetAnchors(home.Min, home.Max);
        (rect.AnchoredPosition, rect.SizeDelta) = (home.Place, home.Size);
    }

    private void AddRow(SceneObject list, int index)
    {
        var row = MakeRow!(options[index]);
        row.Get<Button>()!.Clicked += () =>
        {
            Value = index;
            Close();
        };
        row.SetParent(list, keepWorldPose: false);
        rows.Add(row);
    }

    private void ShowCaption()
    {
        if (Caption is not null)
            Caption.Text = value >= 0 ? options[value] : "";
    }
}
