namespace Drelan.Kesh.Common.Input.AdditionalComponents;

/// <summary>A button that shows one image while its function is on and another while it is off.</summary>
public sealed class InputSwitchButton : InputButton
{
    public Image? EnableImage { get; set; }

    public Image? DisableImage { get; set; }

    public bool IsEnabled { get; private set; }

    public void SetEnable(bool isEnable)
    {
        IsEnabled = isEnable;
        EnableImage?.SceneObject.SetActive(isEnable);
        DisableImage?.SceneObject.SetActive(!isEnable);
    }
}
