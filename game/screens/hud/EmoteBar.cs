using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.SocialAnims;

namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>The emotes at hand, each in a cell.</summary>
public sealed class EmoteBar : Component
{
    public IReadOnlyList<ItemSlot> Cells { get; set; } = [];

    public void Fill(ISocialAnimsManager emotes)
    {
        for (var i = 0; i < Cells.Count; i++)
        {
            var emote = emotes.GetSelectedAnim(i);
            Cells[i].Show(emote is null ? null : Icons.Get(emote.Icon));
            Cells[i].IsChosen = false;
            if (Cells[i].SceneObject.Get<SlotWidget>() is { } cell)
                cell.Interactable = emote is not null;
        }
    }

    public void Choose(int index)
    {
        for (var i = 0; i < Cells.Count; i++)
            Cells[i].IsChosen = i == index;
    }
}
