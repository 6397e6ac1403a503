using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Mannequin;
using Drelan.Kesh.Mission.Mannequin;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>The figure on the inventory screen, which wears what the player wears. It only exists while the screen is open.</summary>
internal sealed class InventoryFigure(InventoryView view, Screen screen) : ISubBean, IDisposable
{
    /// <summary>Where the figure stands: above the mist, and far from everything else.</summary>
    private static readonly Vector3 place = new(-1000, 1000, 0);

    [Inject] private readonly IMannequinManager mannequinManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;

    private PlayerMannequin? figure;
    private RenderTexture? texture;

    public void Open()
    {
        SetUp();
        screen.Resized += DrawAnew;
    }

    public void Close()
    {
        Dispose();
        SendAway();
    }

    public void Dress() => figure?.Dress(inventoryManager.GetEquippedItemNames());

    public void Dispose() => screen.Resized -= DrawAnew;

    private void SetUp()
    {
        var size = view.Preview.Rect().ScreenRect.Size;
        figure = mannequinManager.CreateMannequin(place, size, CameraPointType.Main, out texture);
        inventoryManager.SetMannequin(figure);
        if (figure.MannequinCamera is { } camera)
            camera.Target = texture;
        (view.Preview.Texture, view.Turning.Model) = (texture, figure);
        figure.SetCameraStatus(true);
        figure.SetMannequinRotation(Quaternion.Identity);
        figure.BlockRotation = false;
        figure.SetAnimation(AnimationType.Idle);
    }

    private void SendAway()
    {
        if (figure is null)
            return;
        (figure.BlockRotation, view.Turning.Model, view.Preview.Texture) = (true, null, null);
        if (figure.MannequinCamera is { } camera)
            camera.Target = null;
        mannequinManager.ReturnMannequin(figure, texture);
        (figure, texture) = (null, null);
    }

    /// <summary>Renders the figure again at the new size of the window.</summary>
    private void DrawAnew()
    {
        SendAway();
        SetUp();
    }
}
