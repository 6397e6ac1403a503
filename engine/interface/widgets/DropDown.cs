namespace Drelan.Engine;

/// <summary>Shows one of several options, and all of them while it is open.</summary>
public sealed class DropDown : Widget, IPointerClick
{
    private readonly List<SceneObject> rows = [];
    private IReadOnlyList<string> options = [];
    private int value = -1;

    /// <summary>Told when another option is chosen, also by code.</summary>
    public Action<int>? Changed { get; set; }

    public Label? Caption { get; set; }

    /// <summary>Holds the rows and is active while the list is open.</summary>
    public SceneObject? List { get; set; }

    /// <summary>Makes the row of one option. It has a <see cref="Button"/>.</summary>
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

    /// <summary>The chosen option, or -1.</summary>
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
        for (var i = 0; i < options.Count; i++)
            AddRow(List, i);
        List.SetActive(true);
        Interface.CloseOnPressOutside(SceneObject, Close);
    }

    public void Close()
    {
        if (!List.IsAlive() || !IsOpen)
            return;
        List.SetActive(false);
        foreach (var row in rows)
            row.Destroy();
        rows.Clear();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Close();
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
