namespace Drelan.Kesh.Global.Tutorial;

/// <summary>Waits until the player presses the control, with the pointer or with its key.</summary>
public class ClickTutorialAgent : BaseTutorialAgent, IPointerDown, IPointerUp, IPointerClick
{
    private const float HideDelay = 0.1f;

    private bool isPointerDown;
    private Button? button;

    /// <summary>Whether the control is shown only during its lesson.</summary>
    public bool OnlyTutorialButton { get; set; }

    /// <summary>Whether only a click counts, not a press that ends outside the control.</summary>
    public bool AgentProcesedOnClick { get; set; }

    /// <summary>Returns whether the player has reached the effect of the control without a press, for example by a key.</summary>
    public Func<bool>? IsReached { get; set; }

    /// <summary>Called when the control is pressed during its lesson. For controls that do nothing themselves.</summary>
    public Action? Pressed { get; set; }

    /// <summary>Element to point at instead of the control, or null.</summary>
    public RectTransform? PointerShape { get; set; }

    /// <summary>Scroll view that contains the control. Disabled during the lesson.</summary>
    public ScrollView? ScrollRect { get; set; }

    public override RectTransform RectTransform => PointerShape ?? base.RectTransform;

    public override void ActivateAgent()
    {
        if (ScrollRect is not null)
            ScrollRect.Enabled = false;
        button = SceneObject.Get<Button>();
        if (button is not null)
            button.Clicked += Click;
        base.ActivateAgent();
        if (OnlyTutorialButton)
            SceneObject.SetActive(true);
    }

    public override void DisableAgent()
    {
        if (ScrollRect is not null)
            ScrollRect.Enabled = true;
        if (button is not null)
            button.Clicked -= Click;
        button = null;
        base.DisableAgent();
        if (OnlyTutorialButton)
            this.After(HideDelay, () => SceneObject.SetActive(IsActive));
    }

    public override void UpdateProcess()
    {
        if (IsReached?.Invoke() == true)
            AgentProcessed();
    }

    public void OnPointerDown(Pointer pointer) => isPointerDown = true;

    public void OnPointerUp(Pointer pointer)
    {
        // A button reports its click itself, after it has done its work.
        if (isPointerDown && !AgentProcesedOnClick && button is null)
            Click();
        isPointerDown = false;
    }

    public void OnPointerClick(Pointer pointer)
    {
        if (button is null)
            Click();
    }

    public void Click()
    {
        if (IsActive)
            Pressed?.Invoke();
        AgentProcessed();
    }
}
