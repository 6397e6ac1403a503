/*
 * Holds the local player's balances, saves them and tells listeners about changes. PostResolved
 * loads the state and, for a new game, grants InitAmount once; it must run before balances are
 * read or listeners added. Payments and income both pass through Change, which updates the
 * balance, stores it and raises OnCurrencyEvent.
 */
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Mission.Currencies;

public sealed class CurrenciesState
{
    /// <summary>
    /// Each currency starts at 0, so InitAmount needs rows only for those that begin with another
    /// amount.
    /// </summary>
    public Dictionary<CurrencyType, int> currenciesAmount = Enum.GetValues<CurrencyType>().ToDictionary(currency => currency, _ => 0);

    /// <summary>Whether the player has yet to get the initial amounts.</summary>
    public bool newGame = true;
}

public sealed record InitCurrencyAmount(CurrencyType Currency, int Amount);

[Singleton]
[PostResolveDependency(typeof(ILoadSceneManager), typeof(IPreferenceManager))]
public sealed class CurrenciesManager : Component, ICurrenciesManager
{
    private const string CurrenciesStatePreferenceKey = "CurrenciesState";

    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;

    private EventController<OnCurrencyEvent, OnCurrencyEventParameters>? eventController;
    private CurrenciesState currenciesState = null!;

    /// <summary>Name of the icon for gems. Other currencies use <see cref="DefaultCurrencySprite"/>.</summary>
    public string GemsSprite { get; set; } = "";

    public string DefaultCurrencySprite { get; set; } = "";

    public IReadOnlyList<InitCurrencyAmount> InitAmount { get; set; } = [];

    public void PostResolved()
    {
        eventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        currenciesState = preferenceManager.LoadValue(CurrenciesStatePreferenceKey, new CurrenciesState());
        if (!currenciesState.newGame)
            return;
        // Rows replace the balance instead of adding to it, so the last of two rows for a currency
        // counts.
        foreach (var row in InitAmount)
            currenciesState.currenciesAmount[row.Currency] = row.Amount;
        // Cleared before saving; otherwise, the next start would overwrite the balances with the
        // initial amounts.
        currenciesState.newGame = false;
        preferenceManager.SaveValue(CurrenciesStatePreferenceKey, currenciesState);
    }

    public void AddListener<TA>(Action<OnCurrencyEventParameters> action, EventContextType eventContextType) where TA : OnCurrencyEvent =>
        eventController!.AddListener<TA>(action, eventContextType);

    /// <summary>
    /// Unlike AddListener, this does nothing if PostResolved hasn't run yet.
    /// </summary>
    public void RemoveListener<TR>(Action<OnCurrencyEventParameters> action, EventContextType eventContextType) where TR
        : OnCurrencyEvent =>
        eventController?.RemoveListener<TR>(action, eventContextType);

    public bool WithdrawCurrency(CurrencyType currencyType, int amount)
    {
        // The whole balance may be spent: with 5 gems, a price of 5 leaves 0, and a price of 6 is
        // refused.
        if (GetCurrencyAmount(currencyType) < amount)
            return false;
        Change(currencyType, -amount);
        return true;
    }

    public void AddCurrencyAmount(CurrencyType currencyType, int amount) => Change(currencyType, amount);

    /// <summary>
    /// A currency without an entry, such as one absent from the saved state, counts as 0.
    /// </summary>
    public int GetCurrencyAmount(CurrencyType currencyType) => currenciesState.currenciesAmount.GetValueOrDefault(currencyType);

    public string GetCurrencySprite(CurrencyType currencyType) => currencyType == CurrencyType.Gems ? GemsSprite : DefaultCurrencySprite;

    /// <summary>Changes a balance. It is saved a little later, together with what was bought.</summary>
    private void Change(CurrencyType currencyType, int amount)
    {
        currenciesState.currenciesAmount[currencyType] = GetCurrencyAmount(currencyType) + amount;
        preferenceManager.SaveValue(CurrenciesStatePreferenceKey, currenciesState);
        preferenceManager.SaveSoon();
        // Raised last, so that listeners who ask for the balance get the new one. The amount is
        // the signed change: a payment of 3 is reported as -3.
        eventController!.RaiseEvent<OnCurrencyEvent>(new(currencyType, amount));
    }
}
