using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Global.Clock;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerStats;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>A line about what an item does.</summary>
/// <param name="Icon">Name of an icon; empty for none.</param>
/// <param name="Name">Translated name.</param>
/// <param name="IsGood">Whether the effect is good for the player; null if it is neither good nor bad.</param>
public readonly record struct ItemStatRow(string Icon, string Name, string Value, bool? IsGood);

/// <summary>Describes what items do, in the terms and units of the stats panel.</summary>
public sealed class ItemStats : ISubBean
{
    private const string DamageIcon = "broadsword";
    private const string LengthIcon = "hourglass";

    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly IPlayerStatsManager playerStatsManager = null!;
    [Inject] private readonly ITimeManager timeManager = null!;

    public List<ItemStatRow> RowsOf(IItemInfo item)
    {
        var rows = new List<ItemStatRow>();
        // The damage of arrows, which are held in the left hand, adds to that of the bow.
        if (item is WeaponInfo { DamageMax: >= 1 } weapon)
            rows.Add(new(DamageIcon, Say("DamageTooltip"),
                $"{(weapon.SlotType == WeaponSlot.LeftHand ? "+" : "")}{weapon.DamageMin}-{weapon.DamageMax}", null));
        if (item is WeaponInfo { IsTwoHanded: true })
            rows.Add(new("hand", Say("BothHandsTooltip"), "", null));
        if (item is ConsumableItemInfo consumable)
        {
            if (consumable.HealAmount > 0)
                rows.Add(new("hearts", Say("HealingTooltip"), localizationManager.Change(consumable.HealAmount), true));
            foreach (var effect in EffectsOf(consumable))
            {
                rows.AddRange(effect.GetStatModifiers().Select(modifier => RowOf(modifier.StatModifier)));
                var length = timeManager.GetTimeString(effect.GetLength());
                rows.Add(new(LengthIcon, Say("EffectLength"), localizationManager.TranslateTime(length), null));
            }
        }
        rows.AddRange(item.GetStatModifiers().Select(RowOf));
        return rows;
    }

    /// <summary>The text that is shown when a consumable is used, with a line for each change.</summary>
    public string UseTextOf(ConsumableItemInfo item)
    {
        var effects = EffectsOf(item).ToArray();
        var lines = effects.SelectMany(effect => effect.GetStatModifiers()).Select(modifier => RowOf(modifier.StatModifier))
            .Select(row => $"{row.Value} {row.Name}");
        if (item is { Category: ConsumableCategory.Potion, HealAmount: > 0 } && effects.Length > 0)
            lines = lines.Prepend($"{localizationManager.Change(item.HealAmount)} {Say("HEALTH")}");
        return string.Join('\n', lines);
    }

    private IEnumerable<IEffectInfo> EffectsOf(ConsumableItemInfo item) =>
        item.GetEffects().Select(effect => databaseManager.GetInfo<EffectInfo>(effect)).OfType<IEffectInfo>();

    private ItemStatRow RowOf(string name)
    {
        if (databaseManager.GetInfo<PlayerStatModifierInfo>(name) is not { } modifier)
            return new("", name, "", null);
        var (stat, value) = (modifier.PlayerStatName, modifier.ModifierValue);
        var icon = databaseManager.GetInfo<PlayerStatInfo>(stat)?.StatIcon ?? "";
        return new(icon, Say(stat), TextOf(modifier), value == 0 ? null : value > 0 != IsBetterLow(stat));
    }

    private string TextOf(PlayerStatModifierInfo modifier)
    {
        var value = modifier.ModifierValue;
        // This stat is a share of the whole health. All other percentages are given in percent.
        if (modifier.PlayerStatName == PlayerStatType.PeriodicalDamage)
            return localizationManager.Change(value * 100, "%");
        if (modifier.ModifierType == PlayerStatModifierType.Percent || modifier.PlayerStatName == PlayerStatType.BlockChance)
            return localizationManager.Change(value, "%");
        // This stat is the cosine of half the angle in which a shield blocks, and 1 without a shield.
        if (modifier.PlayerStatName == PlayerStatType.BlockSectorDotFactor)
            return $"{MathF.Round(float.RadiansToDegrees(2 * MathF.Acos(1 + value)))}°";
        return playerStatsManager.GetStatUIInfoList().Find(row => row.StatName == modifier.PlayerStatName) is { StatName: not null } shown
            ? localizationManager.Change(new StatUIInfo(shown, value).GetRoundedValue(), shown.Postfix)
            : localizationManager.Change(value);
    }

    /// <summary>Whether a lower value of the stat is better for the player.</summary>
    private static bool IsBetterLow(string stat) =>
        stat is PlayerStatType.Defense or PlayerStatType.PeriodicalDamage or PlayerStatType.FatiguePower or PlayerStatType.BlockStaminaCost
            or PlayerStatType.BlockSectorDotFactor or PlayerStatType.HealthRegenDelay or PlayerStatType.StaminaRegenDelay
        || stat.StartsWith("StaminaActions/", StringComparison.Ordinal);

    private string Say(string key) => localizationManager.Translate(key);
}
