using System.Numerics;
using Drelan.Kesh.Common.BackButton;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>
/// A small text that stays until the player clicks, taps or presses a key. A click that opens another one in its place doesn't close it.
/// </summary>
public abstract class TipView : BaseView, IBackButtonListener
{
    /// <summary>
    /// Keys that don't close the tip. Most of them select and press buttons. Escape closes it as the back key: if the tip were closed
    /// already, the same press would open the menu.
    /// </summary>
    private static readonly Key[] menuKeys =
        [Key.Escape, Key.Enter, Key.Tab, Key.LeftShift, Key.RightShift, Key.Left, Key.Right, Key.Up, Key.Down];

    private bool justInfoChanged;

    /// <summary>How many fingers are on the screen.</summary>
    private int fingers;

    public Label TitleLabel { get; set; } = null!;

    public Label DescLabel { get; set; } = null!;

    public override ViewType GetViewType() => ViewType.PopUp;

    public void BackButtonClicked(bool isSceneContext) => Close();

    protected void Show(string title, string desc, Vector2 position)
    {
        (justInfoChanged, fingers) = (IsActive(), Engine.Module<InputDevices>().Touches.Count);
        (TitleLabel.Text, DescLabel.Text) = (title, desc);
        Place(position);
    }

    /// <summary>Closes the tip if the player presses something.</summary>
    /// <returns>Whether the tip is still open.</returns>
    protected bool StaysOpen()
    {
        if (!IsPressed())
            return true;
        if (justInfoChanged)
        {
            justInfoChanged = false;
            return true;
        }
        Close();
        return false;
    }

    private bool IsPressed()
    {
        var devices = Engine.Module<InputDevices>();
        var isTapped = devices.Touches.Count > fingers;
        fingers = devices.Touches.Count;
        return isTapped || devices.MouseButtons.WentDown(MouseButton.Left)
            || (devices.Keys.HasPresses && !Array.Exists(menuKeys, devices.Keys.WentDown));
    }

    /// <summary>Places the tip beside a position, towards the middle of the screen, so that it doesn't reach over the edge.</summary>
    private void Place(Vector2 position)
    {
        var (rect, screen) = (this.Rect(), Engine.Module<Screen>().Size);
        rect.Pivot = new(position.X > screen.X / 2 ? 1 : 0, position.Y > screen.Y / 2 ? 1 : 0);
        rect.Position = new(position, 0);
    }
}
