namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>Shows the key for a row of a list, by the row's place, and nothing for a row without one.</summary>
public sealed class KeyCap : Component
{
    private int shownPlace = -1;

    public SceneObject Cap { get; set; } = null!;

    public Label Name { get; set; } = null!;

    /// <summary>The keys from the first row on.</summary>
    public IReadOnlyList<string> Keys { get; set; } = [];

    protected override void OnUpdate()
    {
        var place = SceneObject.SiblingIndex;
        if (place == shownPlace)
            return;
        shownPlace = place;
        Cap.SetActive(place < Keys.Count);
        Name.Text = Keys.ElementAtOrDefault(place) ?? "";
    }
}
