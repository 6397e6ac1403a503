namespace Drelan.Kesh.Mission.CommonGameUI.InteractMenu;

/// <summary>
/// In which order the things around the player stand in the menu: as they came, each with all that it offers. One that takes its
/// offers back while the player stays with it, as during a walk among the spirits, finds its place again: no key gets another
/// meaning under his fingers.
/// </summary>
internal sealed class OfferOrder
{
    /// <summary>Seconds for which the place of a thing is kept that offers nothing and has not been left.</summary>
    private const float Patience = 300;

    private readonly List<Place> places = [];
    private readonly Dictionary<InteractOptionData, Place> placeOf = [];

    /// <param name="now">Seconds on a clock that stands still while the menu is hidden.</param>
    /// <returns>Whether the thing is new here.</returns>
    public bool Come(InteractOptionData option, float now)
    {
        places.RemoveAll(old => old.Offers == 0 && now - old.Left > Patience);
        var thing = option.Thing ?? option;
        // What could not be done until now comes behind all that could.
        var known = places.Find(one => one.Thing.Equals(thing) && one.HasKey == option.HasKey);
        var place = known ?? new(thing, option.HasKey);
        if (known is null)
            places.Add(place);
        place.Offers++;
        placeOf[option] = place;
        return known is null;
    }

    /// <param name="now">As in <see cref="Come"/>.</param>
    public void Go(InteractOptionData option, float now)
    {
        if (!placeOf.Remove(option, out var place))
            return;
        (place.Offers, place.Left) = (place.Offers - 1, now);
        if (option.Thing is null)
            places.Remove(place);
    }

    /// <summary>The player has left it: when it comes again, it comes like all others.</summary>
    public void Forget(object thing) => places.RemoveAll(place => place.Offers == 0 && place.Thing.Equals(thing));

    /// <summary>What is aside stands last, and before it what can't be done.</summary>
    public IEnumerable<InteractOptionData> Sort(IEnumerable<InteractOptionData> offered) =>
        offered.OrderBy(option => option.IsAside).ThenBy(option => !option.HasKey).ThenBy(option => places.IndexOf(placeOf[option]));

    private sealed class Place(object thing, bool hasKey)
    {
        public object Thing => thing;

        public bool HasKey => hasKey;

        public int Offers { get; set; }

        /// <summary>When it last took an offer back.</summary>
        public float Left { get; set; }
    }
}
