using System.Globalization;
using Drelan.Kesh.Common.Kit;

namespace Drelan.Kesh.Mission.Craft;

/// <summary>Shows a batch in the queue of a workbench or cooking place.</summary>
public sealed class CraftQueueSlot : Component
{
    private int shownSeconds = -1;
    private int shownPrice = -1;

    public ItemSlot Face { get; set; } = null!;

    public SceneObject Content { get; set; } = null!;

    public Label Name { get; set; } = null!;

    public Label Time { get; set; } = null!;

    /// <summary>Progress of the work or, for a finished dish, of its burning.</summary>
    public ValueBar Progress { get; set; } = null!;

    public Button ClaimButton { get; set; } = null!;

    public Button InstantButton { get; set; } = null!;

    public Button CancelButton { get; set; } = null!;

    public Button AmountButton { get; set; } = null!;

    /// <summary>Has to be called when the slot shows another batch than before.</summary>
    public void NoteChange()
    {
        foreach (var button in (Button[])[InstantButton, CancelButton, AmountButton])
            button.NoteChange();
    }

    public void ShowEmpty()
    {
        Content.SetActive(false);
        Face.Clear();
    }

    public void Show(WorkbenchCraftItem item, string icon, string name)
    {
        Content.SetActive(true);
        Face.Show(Icons.Get(icon), item.amount);
        Name.Text = name;
        ClaimButton.SceneObject.SetActive(item.completed);
        foreach (var button in (Button[])[InstantButton, CancelButton])
            button.SceneObject.SetActive(!item.completed);
        (shownSeconds, shownPrice) = (-1, -1);
    }

    /// <param name="timeLeft">Seconds of work that are left; for a waiting batch, all of its work.</param>
    /// <param name="price">Price in gems for finishing the batch at once.</param>
    public void ShowTime(WorkbenchCraftItem item, float timeLeft, int price)
    {
        var burns = item is { completed: true, isCulinaryRecipe: true, isBoosted: false };
        Progress.SceneObject.SetActive(!item.completed || burns);
        Progress.Value = item.completed ? item.currCombustionTime / Math.Max(0.01f, item.fullCombustionTime)
            : 1 - timeLeft / item.craftTime;
        Progress.Fill.Color = item.completed ? Theme.LightRed : Color.White;
        var seconds = item.completed ? 0 : (int)MathF.Ceiling(timeLeft);
        if (seconds != shownSeconds)
            Time.Text = item.completed ? "" : TimeSpan.FromSeconds(seconds).ToString("mm\\:ss", CultureInfo.InvariantCulture);
        if (price != shownPrice)
            InstantButton.Caption()!.Text = price.ToString(CultureInfo.InvariantCulture);
        (shownSeconds, shownPrice) = (seconds, price);
    }
}
