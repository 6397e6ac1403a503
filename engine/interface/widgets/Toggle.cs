namespace Drelan.Engine;

/// <summary>A switch that is on or off. Of all toggles with the same <see cref="Group"/>, only one is on at a time.</summary>
public sealed class Toggle : Widget, IPointerClick
{
    private bool isOn;

    /// <summary>Called when the toggle has changed, also by code.</summary>
    public Action<bool>? Changed { get; set; }

    /// <summary>An object that is active while the toggle is on.</summary>
    public SceneObject? Mark { get; set; }

    /// <summary>An object that is active while the toggle is off.</summary>
    public SceneObject? OffMark { get; set; }

    public ToggleGroup? Group { get; set; }

    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value)
                return;
            isOn = value;
            ShowMarks();
            if (value)
                Group?.TurnedOn(this);
            Changed?.Invoke(value);
        }
    }

    public void OnPointerClick(Pointer pointer)
    {
        // A toggle of a group is only switched off by switching on another one.
        if (Interactable && (Group is null || !isOn))
            IsOn = !isOn;
    }

    protected override void OnCreated() => ShowMarks();

    private void ShowMarks()
    {
        Mark?.SetActive(isOn);
        OffMark?.SetActive(!isOn);
        Interface.Redraw();
    }
}

/// <summary>Lets only one of several toggles be on.</summary>
public sealed class ToggleGroup
{
    public Toggle? Current { get; private set; }

    internal void TurnedOn(Toggle toggle)
    {
        var before = Current;
        Current = toggle;
        if (before.IsAlive() && before != toggle)
            before.IsOn = false;
    }
}
