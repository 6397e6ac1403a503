using Drelan.Kesh.Common.Input.Desktop;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.Cheats;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Screens;

/// <summary>All tools for developers on a single screen, in English only.</summary>
internal static class DeveloperScreen
{
    private const float Row = 46;

    private static readonly Template meter = new("Screens/FpsMeter", _ => new ObjectBuilder(InterfaceBuilding.Element("Meter"))
        .Pin(Anchor.Top, -400, 4, 200, 34).With<FpsMeter>(out var made)
        .Element("Text", text => text.Bold("", 24, Theme.Cream, Anchor.Centre).OverWorld().Kept<Label>(label => made.Label = label)));

    public static void Build(ObjectBuilder screen, CheatController controller)
    {
        controller.FpsMeterTemplate = meter;
        screen.Dusk(0.3f).With<CheatView>(out var view).Inactive();
        var parts = view.Parts = new();
        screen.Element("Board", board => board.Pin(Anchor.Centre, 0, 0, 1740, 960).Board()
            .Element("Switches", column => Switches(column.Pin(Anchor.TopLeft, 40, 40, 380, 880).Column(gap: 8), controller, parts))
            .Element("Actions", column => Actions(column.Pin(Anchor.TopLeft, 450, 40, 560, 880), controller, parts))
            .Element("Creatures", grid =>
            {
                grid.Pin(Anchor.TopLeft, 1040, 40, 620, 270).Grid(0, gap: 8, columns: 3).Built.Get<GridLayout>()!.Cell = new(200, Row);
                foreach (var tag in SelectiveStringTagsContainer.MobTypes)
                    grid.Deed(tag[(tag.LastIndexOf('/') + 1)..], () => controller.SpawnMob(tag));
            })
            .Element("Things", window => window.Pin(Anchor.TopLeft, 1040, 330, 656, 590)
                .Scrolls(out var items, content => content.Grid(72, gap: 6, columns: 8)).Kept(_ => parts.Items = items))
            .Element("Close", icon => icon.Pin(Anchor.TopRight, 14, 14, 30, 30).IconButton(out var close, "cancel", clicked: view.Close)
                .With<KeyButtonInput>(input => (input.Key, input.Target) = (GameKeys.Developer, () => close))));
        parts.MakeItem = (grid, tag, icon) => MakeItem(grid, tag, icon, controller);
    }

    private static void Switches(ObjectBuilder column, CheatController controller, CheatParts parts) => column
        .Element("Code", text => text.Size(0, 40).Bold("", 20, Theme.QuietCream).Shrinks().Kept<Label>(label => parts.GameId = label))
        .Deed("copy the code", controller.CopyGameID)
        .Deed("play offline", controller.StartOffline, built => parts.Offline = built)
        .Deed("play online", controller.StartOnline, built => parts.Online = built)
        .Deed("play online with a new code", controller.RestartWithCodeChange, built => parts.OnlineWithChange = built)
        .Tick("fast", controller.SpeedToggle, tick => parts.Speed = tick)
        .Tick("health stays", controller.HPToggle, tick => parts.Hp = tick)
        .Tick("stamina stays", controller.StaminaToggle, tick => parts.Stamina = tick)
        .Tick("build for nothing", controller.FreeBuildToggle, tick => parts.BuildFree = tick)
        .Tick("craft from nothing", controller.FreeCraftToggle, tick => parts.CraftFree = tick)
        .Tick("frames a second", controller.ToggleFPS, tick => parts.Fps = tick)
        .Tick("keep all this", controller.ToggleSaveToPrefs, tick => parts.SaveToPrefs = tick)
        .Element("Place", row => row.Size(0, Row).Row(gap: 8, stretches: true)
            .Element("X", part => part.Size(140, 0).Field(out var x, "x", size: 22).Kept(_ => parts.TeleportX = x))
            .Element("Z", part => part.Size(140, 0).Field(out var z, "z", size: 22).Kept(_ => parts.TeleportZ = z))
            .Element("Go", part => part.Size(0, 0).Grows()
                .Button(ButtonKind.Oak, "go", size: 22, clicked: () => controller.TeleportTo(parts.TeleportX.Text, parts.TeleportZ.Text))));

    private static void Actions(ObjectBuilder grid, CheatController controller, CheatParts parts)
    {
        grid.Grid(0, gap: 8, columns: 2).Built.Get<GridLayout>()!.Cell = new(276, Row);
        grid.Deed("100 gems", controller.GetGems).Deed("all resources", controller.GetResources)
            .Deed("all items", controller.GetAllItems).Deed("10 more pockets", controller.ExpandInventory)
            .Deed("all recipes", controller.UnlockCraftScheme).Deed("all plans", controller.UnlockBuildScheme)
            .Deed("die", controller.SelfDie).Deed("resurrect", controller.RespawnClick)
            .Deed("poison", controller.ApplyPoison).Deed("a good rest", controller.ApplyRestedBuff)
            .Deed("my tombs come here", controller.SummonTombClick).Deed("my tombs vanish", controller.HideMyTombsClick)
            .Deed("some pet", controller.SummonPetClick).Deed("go home", controller.Teleport)
            .Deed("creatures here die", controller.KillNearestMobs).Deed("clear the ground", controller.RemoveLoots)
            .Deed("tear down everything", controller.RemoveBuildings)
            .Deed("next lesson", () => Leave(controller.NextScenarioStep)).Deed("no more lessons", () => Leave(controller.SkipGameTutorial))
            .Deed("end this quest", controller.FinishQuest);
        foreach (var (type, name, find) in new (string, string, Action)[]
        {
            (SpecialistNPCType.Woodman, "forester", controller.FindForester), (SpecialistNPCType.Cook, "cook", controller.FindCook),
            (SpecialistNPCType.Hunter, "hunter", controller.FindHunter),
        })
            grid.Deed($"find {name}", find, built => parts.Find[type] = (built.Get<Button>()!, name));

        void Leave(Action then)
        {
            then();
            grid.Built.GetAbove<CheatView>()!.Close();
        }
    }

    private static void MakeItem(SceneObject grid, string tag, Sprite icon, CheatController controller)
    {
        var cell = new ObjectBuilder(InterfaceBuilding.Element(tag)).Slot(out var slot).WithTooltip(tag)
            .Kept<SlotWidget>(widget => widget.Clicked = () => controller.SpawnItemAsLoot(tag));
        slot.Show(icon);
        cell.Built.SetParent(grid, keepWorldPose: false);
    }

    private static ObjectBuilder Deed(this ObjectBuilder list, string text, Action clicked, Action<SceneObject>? keep = null) =>
        list.Element(text, button => button.Size(0, Row).Button(ButtonKind.Oak, text, size: 21, clicked: clicked)
            .Kept(keep ?? (static _ => { })));

    private static ObjectBuilder Tick(this ObjectBuilder list, string text, Action clicked, Action<SceneObject> keep) =>
        list.Element(text, row => row.Size(0, Row - 4).Picture(null, Color.Clear, isHit: true)
            .With<Button>(button => (button.Clicked, button.PressedOffset) = (clicked, 0))
            .Element("Box", box => box.Pin(Anchor.Left, 0, 0, 34, 34).Picture(Surfaces.Field)
                .Element("Tick", tick => tick.Stretch(4).Icon("check-mark", Theme.Red).Inactive().Kept(keep)))
            .Element("Text", part => part.Stretch(new Padding(48, 0, 0, 0)).Text(text, 24, Theme.Cream)));
}
