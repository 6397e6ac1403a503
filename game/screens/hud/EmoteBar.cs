using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.SocialAnims;

namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>The emotes at hand, each in a cell.</summary>
public sealed class EmoteBar : Component
{
    public IReadOnlyList<ItemSlot> Cells { get; set; } = [];

    /// <summary>What the keys of the cells press.</summary>
    public IReadOnlyList<Button> Keys { get; set; } = [];

    public bool IsOpen => SceneObject.ActiveSelf;

    public void Open(ISocialAnimsManager emotes)
    {
        SceneObject.SetActive(true);
        for (var i = 0; i < Cells.Count; i++)
        {
            var emote = emotes.GetSelectedAnim(i);
            Cells[i].Show(emote is null ? null : Icons.Get(emote.Icon));
            if (Cells[i].SceneObject.Get<SlotWidget>() is { } cell)
                cell.Interactable = emote is not null;
        }
    }

    public void Close() => SceneObject.SetActive(false);
}
