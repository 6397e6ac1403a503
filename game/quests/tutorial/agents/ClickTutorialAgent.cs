namespace Drelan.Kesh.Global.Tutorial;

/// <summary>Waits for a press of its control, by pointer or by the key that stands for it.</summary>
public class ClickTutorialAgent : BaseTutorialAgent, IPointerDown, IPointerUp, IPointerClick
{
    private const float HideDelay = 0.1f;

    private bool isPointerDown;
    private Button? button;

    /// <summary>The control is there for the lessons alone.</summary>
    public bool OnlyTutorialButton { get; set; }

    /// <summary>Only a click counts, not a press that ends elsewhere.</summary>
    public bool AgentProcesedOnClick { get; set; }

    /// <summary>What the press leads to: keys get there without one.</summary>
    public Func<bool>? IsReached { get; set; }

    /// <summary>What a press does while the lesson waits, where the control itself does nothing.</summary>
    public Action? Pressed { get; set; }

    /// <summary>Pointed at instead of the control.</summary>
    public RectTransform? PointerShape { get; set; }

    /// <summary>Holds the control, and stands still while the lesson waits.</summary>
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
        // A button tells of its click itself, after it has done what it does.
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
