using Drelan.Kesh.Common.Kit;

namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>Shows the key for a row of a list. A row without a key shows none.</summary>
public sealed class KeyCap : Component
{
    private int shownPlace = int.MinValue;

    public SceneObject Cap { get; set; } = null!;

    public KeyName Name { get; set; } = null!;

    /// <summary>Names of the keys, from the first row on.</summary>
    public IReadOnlyList<string> Keys { get; set; } = [];

    /// <summary>Index of the shown key, or -1 for none. Null takes the row's place in the list.</summary>
    public int? Place { get; set; }

    protected override void OnUpdate()
    {
        var place = Place ?? SceneObject.SiblingIndex;
        if (place == shownPlace)
            return;
        shownPlace = place;
        var key = Keys.ElementAtOrDefault(place);
        Cap.SetActive(key is not null);
        Name.Key = key ?? "";
    }
}
