namespace Drelan.Kesh.Mission.CommonGameUI.InteractMenu;

/// <summary>
/// In which order the things around the player stand in the menu: as they came, each with all that it offers. One that takes its
/// offers back only to renew them finds its place again, so that no key gets another meaning under the player's fingers.
/// </summary>
internal sealed class OfferOrder
{
    /// <summary>Seconds for which the place of a thing is kept that offers nothing.</summary>
    private const float Patience = 1;

    private readonly List<Place> places = [];

    /// <param name="now">Seconds on a clock that stands still while the menu is hidden.</param>
    /// <returns>Whether the thing is new here.</returns>
    public bool Come(InteractOptionData option, float now)
    {
        places.RemoveAll(place => place.Offers == 0 && now - place.Left > Patience);
        var index = PlaceOf(option);
        if (index < 0)
            places.Add(new(option.Thing ?? option) { Offers = 1 });
        else
            places[index].Offers++;
        return index < 0;
    }

    /// <param name="now">As in <see cref="Come"/>.</param>
    public void Go(InteractOptionData option, float now)
    {
        var place = places[PlaceOf(option)];
        (place.Offers, place.Left) = (place.Offers - 1, now);
        if (option.Thing is null)
            places.Remove(place);
    }

    /// <summary>What is aside stands last, and before it what can't be done.</summary>
    public IEnumerable<InteractOptionData> Sort(IEnumerable<InteractOptionData> offered) =>
        offered.OrderBy(option => option.IsAside).ThenBy(option => !option.HasKey).ThenBy(PlaceOf);

    private int PlaceOf(InteractOptionData option) => places.FindIndex(place => place.Thing.Equals(option.Thing ?? option));

    private sealed class Place(object thing)
    {
        public object Thing => thing;

        public int Offers { get; set; }

        /// <summary>When it last took an offer back.</summary>
        public float Left { get; set; }
    }
}
