using Drelan.Bindwell.Core;
using Drelan.Kesh.Content;
using Drelan.Kesh.Global.Consent;
using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Tests.Services;

public sealed class StartTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("kesh-start-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void The_first_start_asks_for_consent_and_later_ones_open_the_menu()
    {
        using (var game = Start())
        {
            var policy =
                game.Engine.Scenes.Active.Roots.Select(root => root.Get<PrivacyPolicyManager>()).OfType<PrivacyPolicyManager>().Single();
            game.Until(() => policy.Panel.Active);
            game.Step(100);
            Assert.Equal(GameContent.FirstScene, game.Engine.Scenes.Active.Name);
            game.In(policy.AcceptButtonClicked);
            game.Until(() => IsInMenu(game));
            game.In(() => GlobalContext.Instance.GetBean<IPreferenceManager>().SaveValue("progress", 7));
        }
        using (var game = Start())
        {
            game.Until(() => IsInMenu(game), seconds: 0.2);
            Assert.Equal(7, game.In(() => GlobalContext.Instance.GetBean<IPreferenceManager>().LoadValue("progress", 0)));
            Assert.DoesNotContain(game.Log, entry => entry.Level == LogLevel.Warning);
        }
    }

    private static bool IsInMenu(TestGame game) => game.Engine.Scenes.Active is { Name: "MenuScene", IsLoaded: true };

    private TestGame Start()
    {
        var game = new TestGame(new() { SaveFolder = folder }, GameContent.AddTo);
        game.Open(GameContent.FirstScene);
        return game;
    }
}
