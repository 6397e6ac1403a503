using System.Collections;
using Drelan.Bindwell.Test.Hack;
using Drelan.Bindwell.Test.Integration;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.TestHelpers;
using Drelan.Kesh.Global.Preferences;
using NSubstitute;

namespace Drelan.Kesh.Global.Localization.Test;

public sealed class LocalizationManagerTest : BaseLoadSceneForTest
{
    protected override string SceneName => "LocalizationManagerTest";

    private ILocalizationManager Texts => context.GetBean<ILocalizationManager>();

    private string Both => $"{Texts.Translate("testKey1")}, {Texts.Translate("~testKey1~ ~testKey2~")}";

    [SelfCheckScenario]
    public IEnumerator Invoke_LocalizetionManager_Translation()
    {
        yield return LoadInEnglish();
        Assert.Equal("test1, test1 test2", Both);
    }

    [SelfCheckScenario]
    public IEnumerator Invoke_LocalizetionManager_ChangeLanguage()
    {
        yield return LoadInEnglish();
        Texts.ChangeLanguage(LanguageType.Ru);
        Assert.Equal("тест1, тест1 тест2", Both);
    }

    [SelfCheckScenario]
    public IEnumerator Invoke_LocalizetionManager_ChangeLanguageEvents()
    {
        yield return LoadInEnglish();
        var heard = new List<string>();
        Texts.AddListener<LanguageChangedEvent>(_ => heard.Add(Both), EventContextType.Scene);
        Texts.ChangeLanguage(LanguageType.Ru);
        Texts.ChangeLanguage(LanguageType.En);
        Assert.Equal(["тест1, тест1 тест2", "test1, test1 test2"], heard);
    }

    [SelfCheckScenario]
    public IEnumerator Invoke_LocalizetionManager_LocalizedText()
    {
        yield return LoadInEnglish();
        var label = game.Engine.Scenes.Active.Find("Beans/Label")!.Get<Label>()!;
        Assert.Equal("test1 test2 test1 test2", label.Text);
        Texts.ChangeLanguage(LanguageType.Ru);
        Assert.Equal("тест1 тест2 тест1 тест2", label.Text);
    }

    [SelfCheckScenario]
    public IEnumerator LocalString1_Test() => Check("text1", "key1");

    [SelfCheckScenario]
    public IEnumerator LocalString2_Test() => Check("text3 arg3", "key3", "arg3");

    [SelfCheckScenario]
    public IEnumerator LocalString3_Test() => Check("text4 arg4_1 text4 arg4_2 text4", "key4", "arg4_1", "arg4_2");

    [SelfCheckScenario]
    public IEnumerator LocalString4_Test() => Check("text5 text1 text5 text2 text5", "key5");

    [SelfCheckScenario]
    public IEnumerator LocalString5_Test() =>
        Check("text6 arg6_1 text1 text6 arg6_2 text2 arg6_3 text6", "key6", "arg6_1", "arg6_2", "arg6_3");

    [SelfCheckScenario]
    public IEnumerator LocalString6_Test() =>
        Check("arg7_1 text1 text7 arg7_2 text2 arg7_3 text7 text2 arg7_4", "key7", "arg7_1", "arg7_2", "arg7_3", "arg7_4");

    private IEnumerator LoadInEnglish()
    {
        TestUtils.Mock<IPreferenceManager>().LoadValue(LocalizationManager.LanguageKey, Arg.Any<LanguageType>()).Returns(LanguageType.En);
        return LoadScene();
    }

    private IEnumerator Check(string expected, string key, params object[] args)
    {
        yield return LoadScene();
        Assert.Equal(expected, Texts.Translate(new LocalizationManager.String(key, args)));
    }
}
