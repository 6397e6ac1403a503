using System.Numerics;
using Drelan.Kesh.Content.Screens;
using Drelan.Kesh.Global.Mannequin;
using Drelan.Kesh.Global.PanelManager;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.Inventory;
using static Drelan.Kesh.Tests.Items.ItemsWorld;

namespace Drelan.Kesh.Tests.Items;

/// <summary>Base of tests of the real screens for items, which a player uses with a mouse and keys.</summary>
public abstract class ItemScreens : IDisposable
{
    protected ItemScreens()
    {
        Game = new TestGame(prepare: engine => engine.Templates.AddFrom(typeof(BelongingsScreens).Assembly));
        Game.OpenItems(beans => beans.With<PanelManager>().With<MannequinManager>().BelongingsControllers(),
            canvas => canvas.BelongingsViews().With<ScreenKeys>(keys => keys.Keys =
                [(Key.I, canvas.Built, () => Game.Bean<IInventoryUIController>().OpenCloseInventory())]));
        Inventory = Game.Bean<IInventoryManager>();
        Game.In(() =>
        {
            foreach (var (item, count) in new[] { (Wood, 12), (Hat, 2), (Arrow, 4), (Apple, 3) })
                Inventory.AddToInventoryOrDropAsLoot(Item(item), count);
        });
    }

    protected TestGame Game { get; }

    protected IInventoryManager Inventory { get; }

    protected InputScript Hand => Game.Engine.Module<InputDevices>().Script;

    public void Dispose() => Game.Dispose();

    protected static Vector2 At(IInventoryUIController bag, int slot) => Middle(bag.GetSlots()[slot]);

    protected static Vector2 Middle(Component element) => element.Rect().ScreenRect.Centre;

    protected void Click(Vector2 place)
    {
        Hand.Click(place);
        Game.Step(3);
    }

    /// <summary>Presses Tab until it has led to a cell.</summary>
    protected void GoTo(Component cell) => Game.Until(() =>
    {
        Tap(Key.Tab);
        return Game.Engine.Module<UserInterface>().KeyStop?.SceneObject == cell.SceneObject;
    });

    protected void Tap(Key key)
    {
        Hand.Tap(key);
        Game.Step(2);
    }

    /// <param name="before">What the player does before he releases the mouse button.</param>
    protected void Drag(Vector2 from, Vector2 to, Action? before = null)
    {
        Hand.MoveTo(from);
        Hand.Press(MouseButton.Left);
        Game.Step();
        for (var i = 1; i <= 4; i++)
        {
            Hand.MoveTo(Vector2.Lerp(from, to, i / 4f));
            Game.Step();
        }
        before?.Invoke();
        Hand.Release(MouseButton.Left);
        Game.Step(2);
    }
}
