using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.Quest.Track;

namespace Drelan.Kesh.Mission.Craft;

/// <summary>A recipe in a list of recipes.</summary>
public sealed class CraftUISlot : Component
{
    public ItemSlot Face { get; set; } = null!;

    /// <summary>Shown over recipes that the player has yet to learn.</summary>
    public SceneObject Lock { get; set; } = null!;

    public SlotWidget Widget { get; set; } = null!;

    /// <summary>Lets quests point at the recipe, by its tag.</summary>
    public TrackedElement Tracked { get; set; } = null!;

    public ICraftScheme? Scheme { get; private set; }

    public void SetData(ICraftScheme scheme, bool unlocked, Action<string> chosen)
    {
        Scheme = scheme;
        if (Tracked.Name != scheme.GetName())
            Tracked.SetName(scheme.GetName());
        Face.Show(Icons.Get(scheme.GetCraftResult().Item.GetIcon()), scheme.GetCraftResult().OutAmount);
        Face.Icon.Color = unlocked ? Color.White : Color.White.WithAlpha(0.35f);
        Lock.SetActive(!unlocked);
        Widget.Clicked = () => chosen(scheme.GetName());
    }

    public bool IsSelected => Face.IsChosen;

    public void SetSelected(bool value) => Face.IsChosen = Widget.IsChosen = value;
}
