using Drelan.Kesh.Global.Localization;

namespace Drelan.Kesh.Mission.PlayerStats;

public enum StatViewType
{
    SumOfModifiers = 0,
    StatValue = 1,
}

/// <summary>A row of the stats panel.</summary>
public readonly record struct StatUIInfo
{
    public StatUIInfo(StatUIInfo row, float value)
    {
        this = row;
        Value = value;
    }

    [SelectiveString("PlayerStats")]
    public string StatName { get; init; }

    /// <summary>The unit of the number, as in <see cref="NumberTexts.Number"/>.</summary>
    public string Postfix { get; init; }

    /// <summary>Factor by which the value is multiplied for the display.</summary>
    public float Multiplier { get; init; }

    /// <summary>Number of decimal places.</summary>
    public int RoundPrecision { get; init; }

    public StatViewType ViewType { get; init; }

    public float Value { get; init; }

    public float GetRoundedValue() => MathF.Round(Value * Multiplier, RoundPrecision, MidpointRounding.ToEven);

    public string GetOutputString(ILocalizationManager texts) => texts.Number(GetRoundedValue(), Postfix);
}
