namespace Drelan.Kesh.Mission.CommonGameUI.InteractMenu;

/// <summary>
/// Sorts the things around the player in the interaction menu by the time they came, each with all its options. A thing that
/// withdraws its options while the player stays near, for instance during a visit to the spirit world, keeps its place. So the keys
/// of the others don't change.
/// </summary>
internal sealed class OptionOrder
{
    /// <summary>Seconds for which a thing without options keeps its place if the player has not left it.</summary>
    private const float PlaceSeconds = 300;

    private readonly List<Place> places = [];
    private readonly Dictionary<InteractOptionData, Place> placeOf = [];

    /// <param name="now">Seconds on a clock that stops while the menu is hidden.</param>
    /// <returns>Whether the thing had no place in the menu yet.</returns>
    public bool Come(InteractOptionData option, double now)
    {
        places.RemoveAll(old => old.Offers == 0 && now - old.Left > PlaceSeconds);
        var thing = option.Thing ?? option;
        // A thing has separate places for options with a key and without. An option that becomes possible gets a place after the others.
        var known = places.Find(one => one.Thing.Equals(thing) && one.HasKey == option.HasKey);
        var place = known ?? new(thing, option.HasKey);
        if (known is null)
            places.Add(place);
        place.Offers++;
        placeOf[option] = place;
        return known is null;
    }

    /// <param name="now">Seconds on the same clock as in <see cref="Come"/>.</param>
    public void Go(InteractOptionData option, double now)
    {
        if (!placeOf.Remove(option, out var place))
            return;
        (place.Offers, place.Left) = (place.Offers - 1, now);
        if (option.Thing is null)
            places.Remove(place);
    }

    /// <summary>Removes the place of a thing that the player has left. When it comes again, it is sorted like a new one.</summary>
    public void Forget(object thing) => places.RemoveAll(place => place.Offers == 0 && place.Thing.Equals(thing));

    /// <summary>
    /// Sorts the options: those with a key first, then those without, then those that come last, first of all those that come before pets.
    /// Within these groups, the things keep their places.
    /// </summary>
    public IEnumerable<InteractOptionData> Sort(IEnumerable<InteractOptionData> offered) =>
        offered.OrderBy(option => option.ComesLast).ThenBy(option => !option.ComesBeforePets).ThenBy(option => !option.HasKey)
            .ThenBy(option => places.IndexOf(placeOf[option]));

    private sealed class Place(object thing, bool hasKey)
    {
        public object Thing => thing;

        public bool HasKey => hasKey;

        public int Offers { get; set; }

        /// <summary>When the thing last withdrew an option, on the clock of <see cref="Come"/>.</summary>
        public double Left { get; set; }
    }
}
