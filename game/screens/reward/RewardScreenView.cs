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
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.Quest;
using Drelan.Kesh.Mission.Quest.Task;
using Drelan.Kesh.Mission.Quest.Task.reward;

namespace Drelan.Kesh.Mission.CommonGameUI.RewardScreen;

/// <summary>
/// Shows what the player has received, one item after the other. Everything is his already, so he can close it at any time.
/// </summary>
[Singleton]
public sealed class RewardScreenView : BaseView, IRewardScreenView, IBackButtonListener
{
    /// <summary>Seconds before the first item appears.</summary>
    private const float StartSlotsShowDelay = 2;

    private const float ShineTime = 0.8f;
    private const float LandTime = 0.2f;

    /// <summary>Share by which an item is larger at the moment when it appears.</summary>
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

    /// <summary>Seconds since the screen was filled.</summary>
    private float timer;

    /// <summary>Seconds from one item to the next.</summary>
    public float ShowSpeed { get; set; } = 0.25f;

    /// <summary>Called when the first item appears.</summary>
    public Action? Appeared { get; set; }

    /// <summary>The text above the items.</summary>
    public Label Line { get; set; } = null!;

    public GridLayout RewardsHolder { get; set; } = null!;

    /// <summary>The cloth below the items, which grows with them.</summary>
    public RectTransform Towel { get; set; } = null!;

    /// <summary>Size of the cloth with few items.</summary>
    public Vector2 Smallest { get; set; }

    /// <summary>Space that the cloth leaves around the items.</summary>
    public Vector2 Edge { get; set; }

    /// <summary>Largest size of the cloth. If the items don't fit, they are shown smaller.</summary>
    public Vector2 Largest { get; set; }

    public RewardSlot Slot { get; set; } = null!;

    /// <summary>Shown if not all items fit into the bag.</summary>
    public SceneObject BagIsFull { get; set; } = null!;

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
        var bag = inventoryManager.PlanSlots();
        BagIsFull.SetActive(rewardUnits.Any(reward =>
            databaseManager.IsInfoType(reward.Name, typeof(IItemInfo)) && bag.Add(reward.Name, reward.Value).Count < reward.Value));
        Arrange();
    }

    public void SetupSlots(List<IAPProduct> products)
    {
        Clear();
        Line.Text = localizationManager.Translate(
            products.All(product => product.ProductType == IAPProductType.Customization_Emotion) ? "EMOTE BOUGHT" : "SHOP BOUGHT");
        BagIsFull.SetActive(false);
        foreach (var product in products)
        {
            var (title, model) = ProductTrial.Of(product, databaseManager, inventoryManager.GetEquippedItemNames());
            var slot = NewSlot();
            slot.SetReward(model is null ? Icons.Get(product.RewardIcon) : null, "", null, null, showFrame: true);
            slot.Scheme.SetActive(false);
            slot.NameLabel.Text = localizationManager.Translate(title);
            if (model is not null)
                slot.SetFigure(model, new(mannequinManager, firstFigure + new Vector3(50 * rewardSlots.Count, 0, 0)));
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
            ClosePanel();
        else
            ShowSlots();
    }

    protected override void OnDestroyed() => Clear();

    private RewardSlot NewSlot()
    {
        var slot = poolManager.GetFromPool(Slot);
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
        slot.SetReward(
            applier.GetIcon(name), isScheme ? "" : reward.Value.ToString(CultureInfo.InvariantCulture), applier.GetCategoryBg(name),
            applier.GetCategoryIcon(name), showFrame: !databaseManager.ContainsInfo(name));
        slot.Scheme.SetActive(isScheme);
        slot.NameLabel.Text = localizationManager.Translate(applier.GetTitle(reward));
    }

    /// <param name="largest">Largest scale of the items.</param>
    private void Arrange(float largest = 1)
    {
        var (holder, count) = (RewardsHolder, Math.Max(1, rewardSlots.Count));
        var rows = count switch { <= 6 => 1, <= 18 => 2, _ => 3 };
        holder.Columns = (count + rows - 1) / rows;
        var size = new Vector2(holder.Columns, rows) * (holder.Cell + holder.Gap) - holder.Gap;
        var room = Largest - Edge;
        var scale = MathF.Min(largest, MathF.Min(room.X / size.X, room.Y / size.Y));
        holder.Rect().SizeDelta = size;
        holder.Transform.LocalScale = new(scale);
        Towel.SizeDelta = Vector2.Max(Smallest, scale * size + Edge);
        ShowSlots();
    }

    private void ShowSlots()
    {
        for (var i = 0; i < rewardSlots.Count; i++)
        {
            var (slot, since) = (rewardSlots[i], timer - MathF.Max(StartSlotsShowDelay, ShowSpeed) - i * ShowSpeed);
            if (i == 0 && since >= 0 && !slot.Content.ActiveSelf)
                Appeared?.Invoke();
            slot.Content.SetActive(since >= 0);
            slot.Face.LocalScale = new(1 + Lifted * Left(LandTime));
            slot.Rays.Color = slot.Rays.Color.WithAlpha(0.5f * Left(ShineTime));

            float Left(float time) => MathF.Max(0, 1 - since / time);
        }
    }

    private void Clear()
    {
        timer = 0;
        foreach (var slot in rewardSlots)
            if (slot.IsAlive())
            {
                slot.SetFigure(null, null);
                poolManager.ReturnToPool(slot);
            }
        rewardSlots.Clear();
    }
}
