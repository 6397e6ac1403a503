namespace Drelan.Engine;

/// <summary>A switch that is on or off. Those with the same <see cref="Group"/> are on one at a time.</summary>
public sealed class Toggle : Widget, IPointerClick
{
    private bool isOn;

    /// <summary>Told when it has changed, also by code.</summary>
    public Action<bool>? Changed { get; set; }

    /// <summary>Shown while it is on.</summary>
    public SceneObject? Mark { get; set; }

    /// <summary>Shown while it is off.</summary>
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
        // One of a group can't be switched off by itself.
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

/// <summary>Keeps one of several toggles on.</summary>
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
