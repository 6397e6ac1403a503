using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Mission.Inventory;

namespace Drelan.Kesh.Mission.CommonGameUI.Announcements;

/// <summary>The icon of a picked up item, which flies to the button of the bag.</summary>
public sealed class ImageAnnouncement : Announcement
{
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly IPoolManager poolManager = null!;

    private Vector2 startPoint;
    private Vector2 endPoint;
    private float totalTime;

    public Label? Count { get; set; }

    public Image Icon { get; set; } = null!;

    public override void PostInject()
    {
        base.PostInject();
        endPoint = inventoryManager.GetScreenButtonPosition();
    }

    /// <param name="totalTime">Seconds until the icon arrives.</param>
    public void Launch(float totalTime)
    {
        this.totalTime = totalTime;
        Launch(null);
    }

    public void SetIcon(Sprite? sprite) => Icon.Sprite = sprite;

    public void SetText(string text)
    {
        if (Count is not null)
            Count.Text = text;
    }

    public void SetStartPosition(Vector2 point)
    {
        startPoint = point;
        Transform.Position = new(point, 0);
    }

    protected override void OnUpdate()
    {
        if (!IsLaunched())
            return;
        var t = Maths.Between(0, totalTime, (float)(Engine.Clock.Time - GetStartTime()));
        // Smooth start and end, fastest in the middle.
        var share = Math.Clamp(t * t * t * (t * (6 * t - 15) + 10), 0, 1);
        Transform.Position = new(Vector2.Lerp(startPoint, endPoint, share), 0);
        if (t < 1 && totalTime > 0)
            return;
        SceneObject.SetActive(false);
        poolManager.ReturnToPool(this);
    }
}
