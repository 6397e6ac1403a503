using System.Numerics;
using Drelan.Kesh.Common.BackButton;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>A small text that stays until the next click. A click that opens another one in its place doesn't close it.</summary>
public abstract class TipView : BaseView, IBackButtonListener
{
    private bool justInfoChanged;

    public Label TitleLabel { get; set; } = null!;

    public Label DescLabel { get; set; } = null!;

    public override ViewType GetViewType() => ViewType.PopUp;

    public void BackButtonClicked(bool isSceneContext) => Close();

    protected void Show(string title, string desc, Vector2 position)
    {
        justInfoChanged = IsActive();
        (TitleLabel.Text, DescLabel.Text) = (title, desc);
        Place(position);
    }

    /// <summary>Closes the tip if the player clicks.</summary>
    /// <returns>Whether the tip is still open.</returns>
    protected bool StaysOpen()
    {
        if (!Engine.Module<InputDevices>().MouseButtons.WentDown(MouseButton.Left))
            return true;
        if (justInfoChanged)
        {
            justInfoChanged = false;
            return true;
        }
        Close();
        return false;
    }

    /// <summary>Places the tip beside a position, towards the middle of the screen, so that it doesn't reach over the edge.</summary>
    private void Place(Vector2 position)
    {
        var (rect, screen) = (this.Rect(), Engine.Module<Screen>().Size);
        rect.Pivot = new(position.X > screen.X / 2 ? 1 : 0, position.Y > screen.Y / 2 ? 1 : 0);
        rect.Position = new(position, 0);
    }
}
