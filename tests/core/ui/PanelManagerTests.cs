using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.PanelManager;
using Drelan.Kesh.Global.PanelManager.Test;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Tests.Core.UI;

public sealed class PanelManagerTests : IDisposable
{
    private readonly TestGame game = TestGame.SelfCheck("PanelManagerTestScene");
    private readonly IPanelManager panels;
    private readonly List<string> told = [];

    public PanelManagerTests() => panels = game.Bean<IPanelManager>();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Views are named after their place: C for content, T for toolbar, P for pop-up, N for a pop-up that takes no focus, and B
    /// for banner.
    /// </summary>
    /// <param name="steps">"+C1" opens a view, "-C1" closes it.</param>
    /// <param name="expected">What the last step reports: "C1+" has got the focus, "C1-" has lost it.</param>
    [Theory]
    [InlineData("+C1", "C1+")]
    [InlineData("+C1 +C2", "C1- C1- C2+")]
    [InlineData("+C1 +C1", "C1- C1- C1+")]
    [InlineData("+C1 -C1", "C1-")]
    [InlineData("+C1 -C2", "")]
    [InlineData("+C1 +T1", "T1+")]
    [InlineData("+C1 +T1 +T2", "C1- T1- T2+")]
    [InlineData("+C1 +T1 +P1", "C1- T1- P1+")]
    [InlineData("+C1 +P1 +P2", "P1- P2+")]
    [InlineData("+C1 +P1 +P2 +P1", "P2- P1+")]
    [InlineData("+C1 +P1 +P2 -P2", "P2- P1+")]
    [InlineData("+C1 +P1 +P2 -P1", "P1- P2+")]
    [InlineData("+C1 +T1 +P1 -P1", "P1- C1+ T1+")]
    [InlineData("+C1 +P1 +C2", "C1- C1-")]
    [InlineData("+C1 +N1", "N1+")]
    [InlineData("+C1 +N1 -N1", "N1-")]
    [InlineData("+C1 +N1 +P1", "C1- P1+")]
    [InlineData("+C1 +N1 +P1 -P1", "P1- C1+")]
    [InlineData("+C1 +N1 +T1", "T1+")]
    [InlineData("+C1 +B1", "")]
    [InlineData("+B1 +B2", "B1- B1-")]
    public void Focus_moves_as_views_open_and_close(string steps, string expected)
    {
        var views = new Dictionary<string, Screen>();
        foreach (var step in steps.Split(' '))
        {
            told.Clear();
            if (!views.TryGetValue(step[1..], out var view))
                views.Add(step[1..], view = new(step[1..], panels, told));
            game.In(() =>
            {
                if (step[0] == '+')
                    panels.OpenPanel(view);
                else
                    view.Close();
            });
        }
        Assert.Equal(expected, string.Join(' ', told));
    }

    [Fact]
    public void The_interface_stays_hidden_until_every_caller_has_shown_it_again()
    {
        var (view, hider) = (game.Bean<ITestView>(), new Hider());
        var heard = new List<bool>();
        panels.AddListener<UIHideEvent>(told => heard.Add(told.IsUIHidden), EventContextType.Scene);
        game.In(() => panels.OpenPanel(new Screen("P1", panels, told)));
        game.In(() => panels.HideUI(hider));
        game.In(() => panels.HideUI(hider));
        game.In(view.Open);
        game.In(() => panels.UnhideUI(hider));
        Assert.False(view.GetSceneObject()!.Active);

        game.In(() => panels.UnhideUI(hider));
        Assert.True(view.GetSceneObject()!.Active);
        Assert.Equal([true, false], heard);
    }

    [Fact]
    public void Closing_all_panels_keeps_the_banner_and_allows_pop_ups_that_close_others()
    {
        var first = new Screen("P1", panels, told);
        var banner = new Screen("B1", panels, told);
        Screen[] open = [new("C1", panels, told), banner, first, new("P2", panels, told), new("P3", panels, told) { ClosesToo = first }];
        foreach (var view in open)
            game.In(() => panels.OpenPanel(view));
        game.In(panels.CloseAllPanels);

        Assert.Same(banner, panels.GetOpenedViewByImportance());
        Assert.Null(panels.GetCurrentOpenedContentView());
    }

    private sealed class Hider : IUIHider;

    private sealed class Screen(string name, IPanelManager panels, List<string> told) : IView
    {
        public IView? ClosesToo { get; init; }

        public void Open() => panels.OpenPanel(this);

        public void Close()
        {
            panels.ClosePanel(this);
            ClosesToo?.Close();
        }

        public void OnFocus() => told.Add(name + "+");

        public void OnFocusLost() => told.Add(name + "-");

        public IUIController? GetCurrentController() => null;

        public SceneObject? GetSceneObject() => null;

        public ViewType GetViewType() => name[0] switch
        {
            'C' => ViewType.Content,
            'T' => ViewType.Toolbar,
            'B' => ViewType.Banner,
            _ => ViewType.PopUp,
        };

        public bool IsOverlapFocus() => name[0] != 'N';

        public bool IsActive() => true;

        public void ResetInputCallers() { }
    }
}
