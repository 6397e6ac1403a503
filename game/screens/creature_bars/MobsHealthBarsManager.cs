using System.Numerics;
using System.Runtime.InteropServices;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager;
using Drelan.Kesh.Mission.GameCamera;

namespace Drelan.Kesh.Mission.CommonGameUI;

[Singleton]
public sealed class MobsHealthBarsManager : Component, IMobsHealthBarsManager
{
    [Inject] private readonly IPoolManager poolManager = null!;
    [Inject] private readonly ICameraManager cameraManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly IPanelManager panelManager = null!;

    private readonly List<MobHealthBar> healthBars = [];
    private readonly List<Rect> covered = [];

    public SceneObject BarsHolder { get; set; } = null!;

    public MobHealthBar HealthBarTemplate { get; set; } = null!;

    /// <summary>The panels that may cover the bars.</summary>
    public IReadOnlyList<RectTransform> Cards { get; set; } = [];

    public void PostResolved()
    {
        panelManager.AddListener<UIHideEvent>(
            hiding => healthBars.ForEach(bar => bar.SceneObject.SetActive(!hiding.IsUIHidden)), EventContextType.Scene);
        localizationManager.AddListener<LanguageChangedEvent>(
            _ => healthBars.ForEach(bar => bar.ShowName(localizationManager)), EventContextType.Scene);
    }

    public void ShowMobHealthBar(IBarBearer mobInstance)
    {
        var bar = poolManager.GetFromPool(HealthBarTemplate);
        bar.SceneObject.SetParent(BarsHolder, keepWorldPose: false);
        bar.BindMob(mobInstance, this, cameraManager, localizationManager.Translate(mobInstance.Title));
        healthBars.Add(bar);
        bar.SceneObject.SetActive(!panelManager.IsUIHidden());
    }

    public void RemoveMobHealthBar(MobHealthBar healthBar)
    {
        healthBars.Remove(healthBar);
        poolManager.ReturnToPool(healthBar);
    }

    public Vector2 FindFreeOffset(Rect bar)
    {
        covered.Clear();
        // An index, as the enumerator of an interface would be garbage in every frame.
        for (var i = 0; i < Cards.Count; i++)
            if (Cards[i].SceneObject.Active && Cards[i].ScreenRect is { IsEmpty: false } area)
                covered.Add(area);
        return BarPlaces.FindFreeOffset(bar, BarsHolder.Rect().ScreenRect, CollectionsMarshal.AsSpan(covered));
    }

    /// <summary>Hides each name that the name of a nearer creature would cover.</summary>
    protected override void OnLateUpdate()
    {
        foreach (var bar in healthBars)
            bar.Title.SceneObject.SetActive(!IsCovered(bar));
    }

    private bool IsCovered(MobHealthBar bar)
    {
        foreach (var other in healthBars)
            if (other.Covers(bar))
                return true;
        return false;
    }
}
