using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.PlayerStats;

namespace Drelan.Kesh.Mission.CommonGameUI;

[Singleton]
public sealed class EffectTipUIController : BaseUIController, IEffectTipUIController
{
    private const string PeriodicalDamage = "Health/PeriodicalDamage";
    private const string PeriodicalKey = "DOT_EFFECT_DESC";

    [Inject] private readonly IEffectTipView view = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IEffectsManager effectsManager = null!;
    [Inject] private readonly IPlayerStatsManager statsManager = null!;

    public void ShowEffectTip(string effectName, Vector2 position)
    {
        if (effectsManager.GetEffectByName(effectName) is not { } effect)
            return;
        var lines = effect.GetStatModifiers()
            .Select(modifier => databaseManager.GetInfo<PlayerStatModifierInfo>(modifier.StatModifier))
            .OfType<PlayerStatModifierInfo>()
            .Select(info => Describe(info, effect.GetTickPeriod()))
            .OfType<string>();
        view.SetData(
            localizationManager.Translate(effect.GetTranslateKey()), effectsManager.GetCurrentEffectLength(effectName),
            string.Join('\n', lines), position);
        view.Open();
    }

    private string? Describe(PlayerStatModifierInfo info, float period)
    {
        info.GetStatTypeAndValue(out var type, out var value);
        if (type is not (PlayerStatModifierType.Const or PlayerStatModifierType.Percent))
            return null;
        var isShare = type == PlayerStatModifierType.Percent;
        if (info.GetStatName() != PeriodicalDamage)
            return $"{localizationManager.Change(value, isShare ? "%" : "")} {localizationManager.Translate(info.GetStatName())}";
        var damage = isShare ? value * statsManager.GetStatValue("Health/MaxHealth") : value;
        return localizationManager.Fill(PeriodicalKey, localizationManager.Number(damage), localizationManager.Number(period));
    }
}
