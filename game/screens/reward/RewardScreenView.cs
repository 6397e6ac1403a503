using System.Globalization;
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.BackButton;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Global.InApps;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.Mannequin;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Quest;
using Drelan.Kesh.Mission.Quest.Task;
using Drelan.Kesh.Mission.Quest.Task.reward;

namespace Drelan.Kesh.Mission.CommonGameUI.RewardScreen;

/// <summary>Lays down what the player has received, one thing after the other.</summary>
[Singleton]
public sealed class RewardScreenView : BaseView, IRewardScreenView, IBackButtonListener
{
    private const float StartSlotsShowDelay = 2;
    private const float ShineTime = 0.8f;
    private const float LayTime = 0.2f;

    /// <summary>How much larger a thing is when it comes down.</summary>
    private const float Lifted = 0.25f;

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IRewardScreenUIController rewardsUIController = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IPoolManager poolManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly IMannequinManager mannequinManager = null!;

    private static readonly Vector3 firstFigure = new(1000, -1000, 0);

    private readonly UnitAction[] rewardAppliers =
        [new CraftSchemeRewardUnit(), new InventoryItemRewardUnit(), new GemRewardUnit(), new BuildSchemeRewardUnit()];

    private readonly List<RewardSlot> rewardSlots = [];

    /// <summary>Since the last one was shown.</summary>
    private float timer;
    private int slotShowIndex;

    /// <summary>Seconds between two things.</summary>
    public float ShowSpeed { get; set; } = 0.5f;

    /// <summary>Above what was received.</summary>
    public Label Line { get; set; } = null!;

    public GridLayout RewardsHolder { get; set; } = null!;

    /// <summary>The room that all of them have together.</summary>
    public Vector2 Room { get; set; }

    public RewardSlot Slot { get; set; } = null!;

    public override IUIController GetCurrentController() => rewardsUIController;

    public override ViewType GetViewType() => ViewType.PopUp;

    public override void PostResolved()
    {
        base.PostResolved();
        foreach (var applier in rewardAppliers)
            context.InjectDependenciesTo(applier);
    }

    public void SetupSlots(ICollection<RewardUnit> rewardUnits)
    {
        Clear();
        Line.Text = localizationManager.Translate("REWARD LINE");
        foreach (var reward in rewardUnits)
            Describe(NewSlot(), reward);
        Arrange();
    }

    public void SetupSlots(List<IAPProduct> products)
    {
        Clear();
        Line.Text = localizationManager.Translate("SHOP BOUGHT");
        foreach (var product in products)
        {
            var (title, sitter) = ProductTrial.Of(product, databaseManager, inventoryManager.GetEquippedItemNames());
            var slot = NewSlot();
            slot.SetReward(sitter is null ? Icons.Get(product.RewardIcon) : null, "", null, null, showFrame: true);
            slot.Scheme.SetActive(false);
            slot.NameLabel.Text = localizationManager.Translate(title);
            if (sitter is not null)
                slot.SetFigure(sitter, new(mannequinManager, firstFigure + new Vector3(50 * rewardSlots.Count, 0, 0)));
        }
        Arrange(largest: 1.4f);
    }

    public void ClosePanel()
    {
        Clear();
        Close();
    }

    public void BackButtonClicked(bool isSceneContext) => ClosePanel();

    protected override void OnUpdate()
    {
        if (!IsOpened)
            return;
        timer += Engine.Clock.Delta;
        if (HasKeys && GridKeys.IsPressed(SceneObject, Key.Enter))
        {
            ClosePanel();
            return;
        }
        ShowLatest();
        if ((slotShowIndex == 0 && timer < StartSlotsShowDelay) || slotShowIndex >= rewardSlots.Count || timer <= ShowSpeed)
            return;
        Rest(slotShowIndex - 1);
        rewardSlots[slotShowIndex++].SceneObject.SetActive(true);
        timer = 0;
        ShowLatest();
    }

    protected override void OnDestroyed() => Clear();

    private RewardSlot NewSlot()
    {
        var slot = poolManager.GetFromPool(Slot);
        slot.SceneObject.SetActive(false);
        slot.SceneObject.SetParent(RewardsHolder.SceneObject, keepWorldPose: false);
        slot.Transform.LocalScale = Vector3.One;
        slot.SceneObject.SetLast();
        rewardSlots.Add(slot);
        return slot;
    }

    private void Describe(RewardSlot slot, RewardUnit reward)
    {
        if (Array.Find(rewardAppliers, applier => applier.IsNeedAction(reward, null)) is not { } applier)
            return;
        var (isScheme, name) = (applier.IsScheme(), reward.Name);
        slot.SetReward(applier.GetIcon(name), isScheme ? "" : reward.Value.ToString(CultureInfo.InvariantCulture), applier.GetCategoryBg(name),
            applier.GetCategoryIcon(name), showFrame: !databaseManager.ContainsInfo(name));
        slot.Scheme.SetActive(isScheme);
        slot.NameLabel.Text = localizationManager.Translate(applier.GetTitle(reward));
    }

    /// <summary>In as many rows as leave them largest.</summary>
    /// <param name="largest">As a share of their own size.</param>
    private void Arrange(float largest = 1)
    {
        var (holder, count) = (RewardsHolder, Math.Max(1, rewardSlots.Count));
        var best = Enumerable.Range(1, 3).Select(rows => (count + rows - 1) / rows).MaxBy(columns => ScaleFor(columns));
        holder.Columns = best;
        holder.Rect().SizeDelta = SizeOf(best);
        holder.Transform.LocalScale = new(ScaleFor(best));

        Vector2 SizeOf(int columns) => new Vector2(columns, (count + columns - 1) / columns) * (holder.Cell + holder.Gap) - holder.Gap;

        float ScaleFor(int columns) => MathF.Min(largest, MathF.Min(Room.X / SizeOf(columns).X, Room.Y / SizeOf(columns).Y));
    }

    private void ShowLatest()
    {
        if (slotShowIndex == 0)
            return;
        var latest = rewardSlots[slotShowIndex - 1];
        latest.Face.LocalScale = new(1 + Lifted * Math.Max(0, 1 - timer / LayTime));
        latest.Rays.Color = latest.Rays.Color.WithAlpha(0.5f * Math.Max(0, 1 - timer / ShineTime));
    }

    private void Rest(int index)
    {
        if (index < 0)
            return;
        rewardSlots[index].Face.LocalScale = Vector3.One;
        rewardSlots[index].Rays.Color = rewardSlots[index].Rays.Color.WithAlpha(0);
    }

    private void Clear()
    {
        (timer, slotShowIndex) = (0, 0);
        foreach (var slot in rewardSlots)
            if (slot.IsAlive())
            {
                slot.SetFigure(null, null);
                poolManager.ReturnToPool(slot);
            }
        rewardSlots.Clear();
    }
}
