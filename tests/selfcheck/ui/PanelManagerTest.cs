using System.Collections;
using Drelan.Bindwell.Test.Hack;
using Drelan.Bindwell.Test.Integration;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Global.PanelManager.Test;

public sealed class PanelManagerTest : BaseLoadSceneForTest
{
    protected override string SceneName => "PanelManagerTestScene";

    private IPanelManager Panels => context.GetBean<IPanelManager>();

    /// <summary>Opening a panel twice must work too.</summary>
    [SelfCheckScenario]
    public IEnumerator OpenPanel()
    {
        yield return LoadScene();
        var view = context.GetBean<ITestView>();
        view.Open();
        view.Open();
        Assert.True(view.GetSceneObject()!.Active);
        Assert.Same(view, Panels.GetOpenedViewByImportance());
    }

    [SelfCheckScenario]
    public IEnumerator ClosePanel()
    {
        yield return OpenPanel();
        var view = context.GetBean<ITestView>();
        view.Close();
        Assert.False(view.GetSceneObject()!.Active);
        Assert.Null(Panels.GetOpenedViewByImportance());
    }

    [SelfCheckScenario]
    public IEnumerator Change_Focus_Panel()
    {
        yield return LoadScene();
        var (content, first, second) = (new TestContent(), new TestPopUp(), new TestPopUp());
        Panels.OpenPanel(content);
        AssertFocus(content);
        Panels.OpenPanel(first);
        AssertFocus(first);
        Panels.OpenPanel(second);
        AssertFocus(second);
        Panels.ClosePanel(second);
        AssertFocus(first);
        Panels.ClosePanel(first);
        AssertFocus(content);

        void AssertFocus(TestContent focused) =>
            Assert.Same(focused, Assert.Single(new[] { content, first, second }, view => view.IsOnFocus));
    }

    private class TestContent : IView
    {
        public bool IsOnFocus { get; private set; }

        public void Open() { }

        public void Close() { }

        public void OnFocus() => IsOnFocus = true;

        public void OnFocusLost() => IsOnFocus = false;

        public IUIController? GetCurrentController() => null;

        public SceneObject? GetSceneObject() => null;

        public virtual ViewType GetViewType() => ViewType.Content;

        public bool IsOverlapFocus() => true;

        public bool IsActive() => true;

        public void ResetInputCallers() { }
    }

    private sealed class TestPopUp : TestContent
    {
        public override ViewType GetViewType() => ViewType.PopUp;
    }
}
