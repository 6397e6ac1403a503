using System.Numerics;
using Drelan.Kesh.Common.Kit;

namespace Drelan.Kesh.Tests.Engine.Interface;

public class PointerTests
{
    [Fact]
    public void The_pressed_element_gets_all_events_until_the_release()
    {
        var told = new List<string>();
        using var game = new InterfaceGame(canvas => canvas
            .Element("Panel", e => e.With<Image>().With<Listener>(l => l.Told = told))
            .Element("Item", e => e.Pin(Anchor.BottomLeft, 100, 100, 100, 100).With<Listener>(l => l.Told = told)
                .Element("Picture", p => p.With<Image>())));

        game.MoveTo(150, 150);
        game.Press();
        game.Release();
        Assert.Equal(["Item down", "Item potential", "Item up", "Item click"], told);

        told.Clear();
        game.Press();
        game.MoveTo(152, 150);
        game.MoveTo(900, 900);
        game.Release();
        Assert.Equal(["Item down", "Item potential", "Item begin", "Item drag", "Item up", "Item end"], told);
    }

    [Fact]
    public void Only_visible_elements_that_can_be_hit_are_found_under_a_point()
    {
        using var game = new InterfaceGame(canvas => canvas
            .Element("Below", e => e.With<Image>())
            .Element("Window", e => e.Pin(Anchor.BottomLeft, 0, 0, 100, 100).With<Mask>()
                .Element("Content", c => c.Pin(Anchor.BottomLeft, 0, 0, 500, 500).With<Image>()))
            .Element("Untouched", e => e.With<Group>(group => group.IsHit = false).Element("Inner", i => i.With<Image>()))
            .Element("Asleep", e => e.With<Image>().Inactive()));

        string At(float x, float y) => string.Join(' ', game.Interface.ElementsAt(new(x, y)));
        Assert.Equal("Content Below", At(50, 50));
        Assert.Equal("Below", At(200, 200));

        game.In(() => game["Below"].SetLast());
        Assert.Equal("Below Content", At(50, 50));
    }

    [Fact]
    public void A_button_may_destroy_itself_when_clicked()
    {
        var clicks = 0;
        using var game = new InterfaceGame(canvas => canvas.Element("Button", e => e.With<Image>().With<Button>(b => b.Clicked = () =>
        {
            clicks++;
            b.SceneObject.DestroyNow();
        })));
        game.Hand.Click(new(500, 500));
        game.Step(3);
        game.Hand.Click(new(500, 500));
        game.Step(3);
        Assert.Equal(1, clicks);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_second_press_of_a_double_press_does_nothing_if_the_first_one_has_opened_a_screen(bool isFinger)
    {
        var clicks = 0;
        using var game = new InterfaceGame(canvas => canvas.Element("Button", e => e.With<Image>().With<Button>(b => b.Clicked = () =>
        {
            clicks++;
            b.Engine.Module<UserInterface>().NoteOpening();
        })));
        game.MoveTo(500, 500);
        foreach (var pause in new[] { 3, 30, 3 })
        {
            if (isFinger)
                game.Hand.Touch(1, new(500, 500));
            else
                game.Hand.Press(MouseButton.Left);
            game.Step();
            game.Hand.Lift(1);
            game.Hand.Release(MouseButton.Left);
            game.Step(pause);
        }
        Assert.Equal(2, clicks);
    }

    [Fact]
    public void A_slider_reports_each_change_and_once_the_final_value()
    {
        var (steps, left) = (new List<float>(), new List<float>());
        using var game = new InterfaceGame(canvas => canvas.Element("Slider", e => e.Pin(Anchor.BottomLeft, 0, 0, 100, 50).With<Image>()
            .With<Slider>(slider => (slider.Changed, slider.Settled) = (steps.Add, left.Add))));

        game.MoveTo(20, 20);
        game.Press();
        game.MoveTo(50, 20);
        game.MoveTo(80, 300);
        game.Release();
        game.Press();
        game.Release();
        Assert.Equal([0.2f, 0.5f, 0.8f], steps);
        Assert.Equal([0.8f], left);
    }

    [Fact]
    public void The_handle_of_a_slider_stays_under_the_pointer_that_drags_it()
    {
        using var game = new InterfaceGame(canvas => canvas
            .Element("Slider", e => e.Pin(Anchor.BottomLeft, 100, 100, 300, 40).Slide(out _)));
        game.MoveTo(130, 120);
        game.Press();
        foreach (var x in new[] { 130, 380 })
        {
            game.MoveTo(x, 120);
            Assert.Equal(x, game["Slider/Handle"].Rect().ScreenRect.Centre.X, 0.1f);
        }
    }

    [Fact]
    public void An_open_drop_down_list_lies_above_everything()
    {
        var chosen = new List<int>();
        using var game = new InterfaceGame(canvas => canvas
            .Element("Language", e => e.Pin(Anchor.TopLeft, 0, 0, 200, 50).Choice(out _, "English", "Русский", "Deutsch"))
            .Element("Above", e => e.With<Image>()));
        game["Language"].Get<DropDown>()!.Changed = chosen.Add;
        game.In(() => game["Above"].Rect().Stretch(new Padding(0, 0, 0, 50)));

        void Click(float x, float y)
        {
            game.Hand.Click(new(x, y));
            game.Step(3);
        }

        Click(100, 1060);
        Click(100, 1080 - 50 - 6 - 10 - 48 - 4 - 20);
        Click(100, 1060);
        Click(100, 1080 - 50 - 6 - 10 - 2 * (48 + 4) - 20);
        Click(100, 1060);
        Click(1000, 100);
        Click(100, 1080 - 50 - 6 - 10 - 20);

        Assert.Equal([1, 2], chosen);
        Assert.Equal("Deutsch", game["Language/Caption"].Get<Label>()!.Text);
    }

    [Fact]
    public void A_finger_beside_an_open_list_closes_it()
    {
        using var game = new InterfaceGame(canvas =>
            canvas.Element("Language", e => e.Pin(Anchor.TopLeft, 0, 0, 200, 50).Choice(out _, "English", "Deutsch")));
        var list = game["Language"].Get<DropDown>()!;
        game.In(list.Open);
        game.Hand.Touch(1, new(1000, 100));
        game.Step();
        Assert.False(list.IsOpen);
    }

    [Fact]
    public void Escape_closes_an_open_list_and_nothing_else()
    {
        using var game = new InterfaceGame(canvas =>
            canvas.Element("Language", e => e.Pin(Anchor.TopLeft, 0, 0, 200, 50).Choice(out _, "English", "Deutsch")));
        var list = game["Language"].Get<DropDown>()!;
        var keys = game.Engine.Module<InputDevices>().Keys;
        game.In(list.Open);

        bool IsLeftForScreens()
        {
            game.Hand.Press(Key.Escape);
            game.Step();
            var isLeft = keys.WentDown(Key.Escape);
            game.Hand.Release(Key.Escape);
            game.Step();
            return isLeft;
        }

        Assert.Equal((false, false, true), (IsLeftForScreens(), list.IsOpen, IsLeftForScreens()));
    }

    /// <summary>Players who only go through a screen must not find themselves in another language.</summary>
    [Fact]
    public void Arrow_keys_change_the_choice_of_an_open_list_only()
    {
        using var game = new InterfaceGame(canvas => canvas
            .Element("Language", e => e.Pin(Anchor.TopLeft, 0, 0, 200, 50).Choice(out var list, "English", "Deutsch", "Suomi")
                .Kept(_ => list.Value = 0))
            .Element("Go", e => e.Pin(Anchor.BottomLeft, 0, 0, 200, 50).With<Image>().With<Button>()));

        (string? Selected, int Language) After(Key key)
        {
            game.Hand.Tap(key);
            game.Step(4);
            return (game.Engine.Module<UserInterface>().KeyStop?.SceneObject.Name, game["Language"].Get<DropDown>()!.Value);
        }

        Assert.Equal(
            [("Language", 0), ("Language", 0), ("Go", 0), ("Language", 0), ("Language", 0), ("Language", 1), ("Language", 2)],
            new[] { Key.Right, Key.Right, Key.Down, Key.Up, Key.Enter, Key.Down, Key.Right }.Select(After));
    }

    private sealed class Listener : Component, IPointerDown, IPointerUp, IPointerClick, IPotentialDrag, IBeginDrag, IDrag, IEndDrag
    {
        public List<string> Told { get; set; } = [];

        public void OnPointerDown(Pointer pointer) => Tell("down");

        public void OnPointerUp(Pointer pointer) => Tell("up");

        public void OnPointerClick(Pointer pointer) => Tell("click");

        public void OnPotentialDrag(Pointer pointer) => Tell("potential");

        public void OnBeginDrag(Pointer pointer) => Tell("begin");

        public void OnDrag(Pointer pointer) => Tell("drag");

        public void OnEndDrag(Pointer pointer) => Tell("end");

        private void Tell(string what) => Told.Add($"{SceneObject.Name} {what}");
    }

    [Fact]
    public void Keys_reach_every_clickable_button_and_move_sliders()
    {
        var told = new List<string>();
        using var game = new InterfaceGame(canvas =>
        {
            Add("Behind", 0, 0, 1920);
            Add("Covered", 500, 500, 100);
            Add("First", 0, 0, 100);
            Add("Over it", 450, 450, 200);
            canvas.Element("Volume", one => one.Pin(Anchor.BottomLeft, 0, 900, 200, 20).With<Image>()
                .With<Slider>(slider => slider.Settled = value => told.Add($"Volume {value:0.00}")));

            void Add(string name, float x, float y, float size) =>
                canvas.Element(name, one => one.Pin(Anchor.BottomLeft, x, y, size, Math.Min(size, 1080))
                    .With<Image>().With<Button>(button => button.Clicked = () => told.Add(name)));
        });
        // Enter leaves the slider where the arrow key has moved it.
        foreach (var key in new[] { Key.Tab, Key.Enter, Key.Tab, Key.Enter, Key.Enter, Key.Tab, Key.Right, Key.Enter, Key.Tab, Key.Enter,
            Key.Left, Key.Enter, Key.Down, Key.Enter, Key.Down, Key.Enter })
        {
            game.Hand.Tap(key);
            game.Step(4);
        }
        // Left has led nowhere from the first button, so Enter has pressed it again.
        Assert.Equal(["First", "Over it", "Over it", "Volume 0.05", "First", "First", "Over it", "First"], told);

        // A selected widget may move, for instance when the window becomes larger.
        game.In(() => game["First"].Rect().Position += new Vector3(1000, 0, 0));
        game.Step();
        for (var presses = 0; presses < 2; presses++)
        {
            game.Hand.Tap(Key.Enter);
            game.Step(4);
        }
        Assert.Equal(["First", "First", "First"], told[^3..]);
    }

    [Theory]
    [InlineData(Key.Tab, "Below")]
    [InlineData(Key.Down, "Below")]
    [InlineData(Key.Up, "Above")]
    public void Keys_lead_from_a_field_that_was_clicked_to_what_lies_beside_it(Key key, string to)
    {
        using var game = new InterfaceGame(canvas => canvas
            .Element("First", e => e.Pin(Anchor.BottomLeft, 0, 900, 200, 60).With<Image>().With<Button>())
            .Element("Above", e => e.Pin(Anchor.BottomLeft, 0, 600, 200, 60).With<Image>().With<Button>())
            .Element("Name", e => e.Pin(Anchor.BottomLeft, 0, 300, 200, 60).Field(out _))
            .Element("Below", e => e.Pin(Anchor.BottomLeft, 0, 0, 200, 60).With<Image>().With<Button>()));
        game.Hand.Click(new(100, 330));
        game.Step(4);
        game.Hand.Tap(key);
        game.Step(4);
        var ui = game.Engine.Module<UserInterface>();
        Assert.Equal((to, false), (ui.KeyStop?.SceneObject.Name, ui.IsTyping));
    }

    /// <summary>Players who go right to "No" and press Enter must not have said yes.</summary>
    [Fact]
    public void Arrow_keys_select_the_button_on_their_side()
    {
        var told = new List<string>();
        using var game = new InterfaceGame(canvas =>
        {
            foreach (var (name, x, y) in new[] { ("Yes", 0, 0), ("No", 300, 20), ("Later", 600, 0), ("Above", 300, 300) })
                canvas.Element(name, one => one.Pin(Anchor.BottomLeft, x, y, 200, 100).With<Image>()
                    .With<Button>(button => button.Clicked = () => told.Add(name)));
        });
        foreach (var key in new[] { Key.Right, Key.Right, Key.Right, Key.Left, Key.Up, Key.Down, Key.Left, Key.Left })
        {
            game.Hand.Tap(key);
            game.Step(4);
            game.Hand.Tap(Key.Enter);
            game.Step(20);
        }
        Assert.Equal(["No", "Later", "Later", "No", "Above", "No", "Yes", "Yes"], told);
    }

    [Fact]
    public void Arrow_keys_scroll_only_the_list_in_which_something_is_selected()
    {
        using var game = new InterfaceGame(canvas => canvas
            .Element("Close", e => e.Pin(Anchor.BottomLeft, 500, 580, 200, 100).With<Image>().With<Button>())
            .Element("List", e => e.Pin(Anchor.TopLeft, 0, 0, 400, 300).Scrolls(out _, rows =>
            {
                for (var i = 0; i < 10; i++)
                    rows.Element($"Row {i}", row => row.Size(0, 100).With<Image>().With<Button>());
            }, gap: 0)));
        // The fifth row lies beside the button, but the list hides it.
        Assert.Equal(["Close", "Close", "Row 2", "Row 3"], new[] { Key.Tab, Key.Left, Key.Up, Key.Down }.Select(key =>
        {
            game.Hand.Tap(key);
            game.Step(4);
            return game.Interface.KeyStop?.SceneObject.Name;
        }));
    }

    [Fact]
    public void Enter_presses_the_main_button_of_a_screen()
    {
        var told = new List<string>();
        using var game = new InterfaceGame(canvas =>
        {
            canvas.Element("Name", one => one.Pin(Anchor.BottomLeft, 0, 900, 200, 60).Field(out var name)
                .Kept(_ => name.Submitted = text => told.Add(text)));
            Add("Go", 300).With<DefaultButton>();
            Add("Other", 600);

            ObjectBuilder Add(string name, float x)
            {
                ObjectBuilder made = null!;
                canvas.Element(name, one => made = one.Pin(Anchor.BottomLeft, x, 0, 100, 100).With<Image>()
                    .With<Button>(button => button.Clicked = () => told.Add(name)));
                return made;
            }
        });
        foreach (var key in new[] { Key.Enter, Key.Tab, Key.Enter, Key.Enter, Key.Tab, Key.Tab, Key.Enter })
        {
            game.Hand.Tap(key);
            game.Step(4);
        }
        Assert.Equal(["Go", "", "Go", "Other"], told);
    }

    /// <summary>While a screen is loading, players must not write into a field behind it.</summary>
    [Fact]
    public void Enter_edits_a_field_again_unless_something_covers_it()
    {
        using var game = new InterfaceGame(canvas => canvas
            .Element("Name", e => e.Pin(Anchor.BottomLeft, 0, 0, 200, 60).Field(out _))
            .Element("Cover", e => e.With<Image>().Inactive()));

        bool IsTypingAfter(Key key, bool covered)
        {
            game.In(() => game["Cover"].SetActive(covered));
            game.Hand.Tap(key);
            game.Step(4);
            return game.Interface.IsTyping;
        }

        Assert.True(IsTypingAfter(Key.Tab, covered: false));
        Assert.False(IsTypingAfter(Key.Enter, covered: false));
        Assert.False(IsTypingAfter(Key.Enter, covered: true));
        Assert.True(IsTypingAfter(Key.Enter, covered: false));
    }
}
