using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Global.Loading;
using Drelan.Kesh.Global.YesNoView;
using Drelan.Kesh.Mission.CommonGameUI.UIBlackout;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.InviteFriend;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.CommonGameUI.Announcements;

/// <summary>Shows announcements on the root canvas, so that they outlive the screen that they come from.</summary>
[Singleton]
public sealed class AnnouncementsManager : Component, IAnnouncementsManager
{
    [Inject] private readonly IPoolManager poolManager = null!;
    [Inject] private readonly ICameraManager cameraManager = null!;
    [Inject] private readonly IBlackoutPanelView blackout = null!;
    [Inject] private readonly IYesNoView question = null!;
    [Inject] private readonly IInviteFriendView invitation = null!;
    [Inject] private readonly ILoadingUIController loading = null!;
    [Inject] private readonly SceneContext context = null!;

    private readonly List<InventoryQueryItem> launchWaiting = [];
    private readonly Queue<WaitingMessage> waiting = [];

    /// <summary>The message on the screen, or null.</summary>
    private TextAnnouncement? message;

    /// <summary>Whether the message on the screen has waited for its turn, so that the player must not miss it.</summary>
    private bool isImportant;

    /// <summary>Whether a screen is open that has words of its own in the middle. Messages stay behind it.</summary>
    private bool IsCovered => loading.IsOpen() || blackout.IsActive() || question.IsActive() || invitation.IsAsking;

    public TextAnnouncement TextAnnouncementTemplate { get; set; } = null!;

    public TextAnnouncement DamageAnnouncementTemplate { get; set; } = null!;

    public TextAnnouncement CritDamageAnnouncementTemplate { get; set; } = null!;

    public ImageAnnouncement InventoryAnnouncementTemplate { get; set; } = null!;

    /// <summary>The most icons that are shown for one pick-up.</summary>
    public int InventoryMaxStack { get; set; } = 3;

    /// <summary>Seconds from a pick-up until its icons arrive, all at the same time.</summary>
    public float InventoryTime { get; set; } = 0.7f;

    /// <summary>Called for each kind of item that was picked up.</summary>
    public Action? PickedUp { get; set; }

    public void ShowAnnouncement(string text, Color color, Vector3 screenPos, bool isCurved) =>
        ShowMessage(text, color, isCurved, SceneObject, Transform.ToLocal(screenPos));

    public void ShowAnnouncement(string text, Vector3 screenPos, bool isCurved) => ShowAnnouncement(text, Color.White, screenPos, isCurved);

    public void ShowAnnouncement(string text, Color color)
    {
        var screen = Engine.Module<Screen>();
        ShowAnnouncement(text, color, new(screen.Width / 2, screen.Height / 2, 0), isCurved: false);
    }

    public void ShowAnnouncement(string text) => ShowAnnouncement(text, Color.White);

    public void TellInTurn(string text, Color color, Func<bool> isStillTrue)
    {
        if (!waiting.Any(message => message.Text == text))
            waiting.Enqueue(new(text, color, isStillTrue));
    }

    public void TellInTurn(string text) => TellInTurn(text, Color.White, () => true);

    public void ShowAnnouncement(string text, SceneObject holder, Color color, bool isCurved) =>
        ShowMessage(text, color, isCurved, holder, Vector3.Zero);

    public void ShowDamageAnnouncement(string text, Color color, Vector3 screenPos, bool isCritical)
    {
        var announcement = Take(isCritical ? CritDamageAnnouncementTemplate : DamageAnnouncementTemplate, SceneObject);
        announcement.Transform.LocalPosition = Transform.ToLocal(screenPos);
        announcement.SetText(text, color, isCurved: true);
        announcement.Launch(null);
    }

    public void ShowInventoryItemAnnouncement(IItemInfo itemInfo, int count, Vector3 worldPoint)
    {
        if (count <= 0 || worldPoint.LengthSquared() < 1e-10f)
            return;
        PickedUp?.Invoke();
        var step = InventoryTime / InventoryMaxStack;
        for (var i = 0; i < Math.Min(InventoryMaxStack, count); i++)
            launchWaiting.Add(new(itemInfo, worldPoint, Engine.Clock.Time + step * i, step * (InventoryMaxStack - i)));
    }

    protected override void OnUpdate()
    {
        // The screen goes dark when the player dies. What he has just eaten is no news for his spirit.
        message?.IsPaused = IsCovered && (isImportant || !blackout.IsActive());
        if (!IsCovered)
        {
            TellNext();
            KeepInFront();
        }
        var now = Engine.Clock.Time;
        for (var i = 0; i < launchWaiting.Count; i++)
        {
            if (launchWaiting[i].Start > now)
                continue;
            var due = launchWaiting[i];
            launchWaiting.RemoveAt(i--);
            Launch(due);
        }
    }

    private void TellNext()
    {
        while (message is null && waiting.TryDequeue(out var next))
            if (next.IsStillTrue())
            {
                ShowAnnouncement(next.Text, next.Color);
                isImportant = true;
            }
    }

    /// <summary>Keeps the message readable if the player opens a screen, which comes to the front.</summary>
    private void KeepInFront()
    {
        if (message is { SceneObject: var shown } && shown.Parent?.Children[^1] != shown)
            shown.SetLast();
    }

    private void ShowMessage(string text, Color color, bool isCurved, SceneObject holder, Vector3 place)
    {
        // A message on an inactive element would never end, and would block all later ones.
        if (message is { IsOld: false } || !holder.Active)
            return;
        poolManager.ReturnToPool(message);
        var announcement = Take(TextAnnouncementTemplate, holder);
        announcement.Transform.LocalPosition = place;
        announcement.SetText(text, color, isCurved);
        announcement.StayOnScreen();
        announcement.Launch(() => message = null);
        (message, isImportant) = (announcement, false);
        if (IsCovered)
            announcement.SceneObject.SetFirst();
    }

    private void Launch(InventoryQueryItem item)
    {
        var announcement = Take(InventoryAnnouncementTemplate, SceneObject);
        announcement.SetIcon(Icons.Get(item.ItemInfo.GetIcon()));
        var point = item.Point.Z == 0 ? item.Point : cameraManager.WorldToScreenPoint(item.Point);
        announcement.SetStartPosition(new(point.X, point.Y));
        announcement.Launch(item.LiveTime);
    }

    private T Take<T>(T template, SceneObject holder) where T : Announcement
    {
        var announcement = poolManager.GetFromPool(template);
        context.InjectDependenciesTo(announcement);
        announcement.SceneObject.SetParent(holder, keepWorldPose: false);
        return announcement;
    }

    private readonly record struct WaitingMessage(string Text, Color Color, Func<bool> IsStillTrue);

    /// <param name="Start">Game time at which the icon starts to move, in seconds.</param>
    private readonly record struct InventoryQueryItem(IItemInfo ItemInfo, Vector3 Point, double Start, float LiveTime);
}
