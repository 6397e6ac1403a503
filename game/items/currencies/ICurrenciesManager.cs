using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Currencies;

/// <summary>The currencies of the local player.</summary>
public interface ICurrenciesManager : IPostResolved, IEventController<OnCurrencyEvent, OnCurrencyEventParameters>
{
    /// <summary>Pays an amount. Returns false and changes nothing if the player has too little.</summary>
    bool WithdrawCurrency(CurrencyType currencyType, int amount);

    void AddCurrencyAmount(CurrencyType currencyType, int amount);

    int GetCurrencyAmount(CurrencyType currencyType);

    /// <summary>Name of the icon of a currency.</summary>
    string GetCurrencySprite(CurrencyType currencyType);
}

public enum CurrencyType
{
    Gems = 0,
}

/// <summary>Raised when a balance has changed.</summary>
public abstract class OnCurrencyEvent : BaseEvent;

/// <param name="Amount">Above 0 for income, below 0 for payments.</param>
public readonly record struct OnCurrencyEventParameters(CurrencyType Currency, int Amount);
