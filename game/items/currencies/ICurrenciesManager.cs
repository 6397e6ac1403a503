using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Currencies;

/// <summary>The local player's wallet.</summary>
public interface ICurrenciesManager : IPostResolved, IEventController<OnCurrencyEvent, OnCurrencyEventParameters>
{
    /// <summary>Pays, or changes nothing and returns false when there is not enough.</summary>
    bool WithdrawCurrency(CurrencyType currencyType, int amount);

    void AddCurrencyAmount(CurrencyType currencyType, int amount);

    int GetCurrencyAmount(CurrencyType currencyType);

    /// <summary>Name of its icon.</summary>
    string GetCurrencySprite(CurrencyType currencyType);
}

public enum CurrencyType
{
    Gems = 0,
}

/// <summary>Told when a balance has changed.</summary>
public abstract class OnCurrencyEvent : BaseEvent;

/// <param name="Amount">What came in, negative for what was paid.</param>
public readonly record struct OnCurrencyEventParameters(CurrencyType Currency, int Amount);
