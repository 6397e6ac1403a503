using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.SocialAnims;

namespace Drelan.Kesh.Mission.CommonGameUI;

/// <summary>The bar with the player's emotes. It closes shortly after one of them has been chosen.</summary>
public sealed class EmoteBar : Component
{
    /// <summary>Seconds for which the chosen emote stays visible before the bar closes.</summary>
    private const float CloseDelay = 0.4f;

    private float left;

    public IReadOnlyList<ItemSlot> Cells { get; set; } = [];

    public Action Close { get; set; } = static () => { };

    public void Fill(ISocialAnimsManager emotes)
    {
        for (var i = 0; i < Cells.Count; i++)
        {
            var emote = emotes.GetSelectedAnim(i);
            Cells[i].Show(emote is null ? null : Icons.Get(emote.Icon));
            Cells[i].IsChosen = false;
            foreach (var part in Cells[i].SceneObject.AllBelow<Widget>())
                part.Interactable = emote is not null;
        }
        left = 0;
    }

    public void Choose(int index)
    {
        for (var i = 0; i < Cells.Count; i++)
            Cells[i].IsChosen = i == index;
        left = CloseDelay;
    }

    protected override void OnUpdate()
    {
        if (left > 0 && (left -= Engine.Clock.UnscaledDelta) <= 0)
            Close();
    }
}
