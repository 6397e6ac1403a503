using System.Globalization;
using System.Text.RegularExpressions;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Content;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.Box;
using Drelan.SelectiveStrings;
using NSubstitute;
using Text = Drelan.Kesh.Global.Localization.LocalizationManager.String;

namespace Drelan.Kesh.Tests.Services;

public sealed partial class LocalizationTests
{
    private const string English = """
        A;x
        EMPTY
        HELLO;Hello;world
        GREETING;{TITLE} {0}!
        TITLE;Sir
        LINES;one\ntwo
        tomb;'s tomb
        LOOP;<{LOOP}>
        ODD;a } b { c {0}

        """;

    [Theory]
    [InlineData("A", "x")]
    [InlineData("EMPTY", "EMPTY")]
    [InlineData("HELLO", "Hello")]
    [InlineData("LINES", "one\ntwo")]
    [InlineData("~A~ ~NOBODY~", "x ")]
    [InlineData("~NOBODY~", "~NOBODY~")]
    [InlineData("GREETING", "{TITLE} {0}!")]
    public void Keys_become_texts(string key, string text)
    {
        using var game = Start();
        Assert.Equal(text, game.Bean<ILocalizationManager>().Translate(key));
    }

    [Fact]
    public void Texts_take_arguments_and_further_keys()
    {
        using var game = Start();
        var texts = game.Bean<ILocalizationManager>();
        Assert.Equal("Sir Bob!", texts.Translate(new Text("GREETING", "Bob")));
        Assert.Equal("Sir Hello!", texts.Translate(new Text("GREETING", new Text("HELLO"))));
        Assert.Equal("SIR BOB!", texts.Translate(new Text("GREETING", "Ann"), ["Bob"], TextRegister.BigRegister));
        Assert.Equal("a } b { c 1", texts.Translate(new Text("ODD", 1)));
        Assert.StartsWith("<<<", texts.Translate(new Text("LOOP")));
        Assert.Equal("", texts.Translate(default(Text)));
    }

    [Theory]
    [InlineData(LanguageType.En, "1.3/s +2.5% -8% 20 m 7 Mar 2026")]
    [InlineData(LanguageType.Bn, "1.3/সে. +2.5% -8% 20 মি. 7/3/2026")]
    [InlineData(LanguageType.Es, "1,3/s +2,5\u00a0% -8\u00a0% 20 m 7/3/2026")]
    [InlineData(LanguageType.It, "1,3/s +2,5% -8% 20 m 7/3/2026")]
    [InlineData(LanguageType.Zh, "1.3/秒 +2.5% -8% 20米 2026/3/7")]
    [InlineData(LanguageType.Ko, "1.3/초 +2.5% -8% 20m 2026. 3. 7.")]
    [InlineData(LanguageType.Ms, "1.3/s +2.5% -8% 20 m 7/3/2026")]
    [InlineData(LanguageType.De, "1,3/s +2,5\u00a0% -8\u00a0% 20 m 7.3.2026")]
    [InlineData(LanguageType.Nl, "1,3/s +2,5% -8% 20 m 7-3-2026")]
    [InlineData(LanguageType.Pt, "1,3/s +2,5% -8% 20 m 07/03/2026")]
    [InlineData(LanguageType.Ru, "1,3/с +2,5\u00a0% -8\u00a0% 20 м 07.03.2026")]
    [InlineData(LanguageType.Tr, "1,3/sn +%2,5 -%8 20 m 7.03.2026")]
    [InlineData(LanguageType.Fr, "1,3/s +2,5\u00a0% -8\u00a0% 20 m 07/03/2026")]
    [InlineData(LanguageType.Ur, "1.3/سیکنڈ +2.5% -8% 20 میٹر 7/3/2026")]
    [InlineData(LanguageType.Ja, "1.3/秒 +2.5% -8% 20m 2026/3/7")]
    public void Numbers_and_dates_are_written_as_in_the_language(LanguageType language, string expected)
    {
        using var game = Start(Texts.All);
        var texts = game.Bean<ILocalizationManager>();
        texts.ChangeLanguage(language);
        var date = new DateTime(2026, 3, 7).ToString("d", texts.Culture);
        Assert.Equal(expected,
            $"{texts.Number(1.3f, "/s")} {texts.Change(2.5f, "%")} {texts.Change(-8, "%")} {texts.Number(20, " m")} {date}");
        Assert.Equal(texts.Number(0.5f), texts.Translate(new Text("{0}", 0.5f)));
    }

    [Theory]
    [InlineData("Bob")]
    [InlineData("{TITLE}")]
    [InlineData("}{0}{")]
    [InlineData("~A~")]
    [InlineData("HELLO")]
    [InlineData("{tomb}")]
    [InlineData("a\\nb")]
    public void Names_of_players_are_shown_as_they_are(string nickname)
    {
        using var game = Start();
        var texts = game.Bean<ILocalizationManager>();
        Assert.Equal($"{nickname} 's tomb 3", new BoxInstance { type = BoxType.Tomb, title = $"{nickname} {{tomb}} 3" }.TitleIn(texts));
        Assert.Equal($"Sir {nickname}!", texts.Translate(new Text("GREETING", nickname)));
    }

    [Fact]
    public void A_language_without_valid_texts_is_not_selected()
    {
        using var game = Start();
        var texts = game.Bean<ILocalizationManager>();
        var heard = new List<string>();
        texts.AddListener<LanguageChangedEvent>(_ => heard.Add(texts.Translate("A")), EventContextType.Global);
        Assert.Throws<KeyNotFoundException>(() => texts.ChangeLanguage(LanguageType.Fr));
        Assert.Throws<FormatException>(() => texts.ChangeLanguage(LanguageType.De));
        texts.ChangeLanguage(LanguageType.En);
        Assert.Equal((LanguageType.En, "x"), (texts.GetCurrentLanguageType(), texts.Translate("A")));
        Assert.Empty(heard);
        texts.ChangeLanguage(LanguageType.Ru);
        Assert.Equal(["икс"], heard);
        game.Bean<IPreferenceManager>().Received(1).SaveValue(LocalizationManager.LanguageKey, LanguageType.Ru);
    }

    [Fact]
    public void Missing_translations_are_shown_in_English()
    {
        var texts = LocalizationFileManager.Parse(Texts.Completed("A;ein x\nLINES;eins", English));
        Assert.Equal(("ein x", "eins", "Sir"), (texts["A"], texts["LINES"], texts["TITLE"]));
    }

    /// <summary>
    /// English and Russian must have the same texts. The other languages may lack new texts, but must not have outdated ones.
    /// </summary>
    [Fact]
    public void Every_language_has_the_keys_and_placeholders_of_English()
    {
        var english = LocalizationFileManager.Parse(Texts.Written[LanguageType.En]);
        var russian = LocalizationFileManager.Parse(Texts.Written[LanguageType.Ru]);
        Faults.None(english.Keys.Except(russian.Keys).Select(key => $"{key} has no Russian text"));
        foreach (var (language, file) in Texts.Written)
        {
            var texts = LocalizationFileManager.Parse(file);
            Faults.None(texts.Keys.Except(english.Keys).Select(key => $"only {language} has {key}"));
            Assert.All(texts, pair =>
                Assert.Equal((language, pair.Key, Places(english[pair.Key])), (language, pair.Key, Places(pair.Value))));
            Assert.DoesNotContain(texts, pair => pair.Value.Length == 0);
            Assert.DoesNotContain(file.Split('\n'), line => line.Count(character => character == ';') > 1);
        }
    }

    [Fact]
    public void Every_language_is_listed_in_the_letters_of_its_own_texts()
    {
        using var game = Start();
        var texts = game.Bean<ILocalizationManager>();
        Assert.All(Texts.Written, file =>
            Assert.All(texts.GetLanguageName(file.Key).Where(char.IsLetter), letter => Assert.Contains(letter, file.Value)));
    }

    [Fact]
    public void Every_language_has_rules_for_numbers_and_dates()
    {
        using var game = Start(Texts.All);
        var texts = game.Bean<ILocalizationManager>();
        Assert.All(Texts.All.Keys, language =>
        {
            texts.ChangeLanguage(language);
            Assert.NotSame(CultureInfo.InvariantCulture, texts.Culture);
        });
    }

    /// <summary>Records name their texts in properties that end in Title, Description, Message or Key.</summary>
    [Fact]
    public void Every_text_key_in_the_content_exists()
    {
        using var game = new TestGame();
        using var inside = game.Engine.Enter();
        var english = LocalizationFileManager.Parse(Texts.All[LanguageType.En]);
        var missing =
            from record in ContentDatabases.All.SelectMany(database => database.Records)
            from property in record.GetType().GetProperties()
            where property.PropertyType == typeof(string) && TextProperty().IsMatch(property.Name)
            let key = (string?)property.GetValue(record)
            where !string.IsNullOrEmpty(key) && !english.ContainsKey(key)
            select $"{record.GetName()}: {property.Name} = {key}";
        missing = missing.Concat(SelectiveStringTagsContainer.PlayerStats.Append(BoxInstance.TombWord.Trim('{', '}'))
            .Where(key => !english.ContainsKey(key)));
        Faults.None(missing);
    }

    private static string Places(string text) => string.Join(" ", Place().Matches(text).Select(place => place.Value).Order().Distinct());

    [GeneratedRegex("(Title|Description|Message|Key)$")]
    private static partial Regex TextProperty();

    [GeneratedRegex(@"\{[^{}]*\}")]
    private static partial Regex Place();

    private static TestGame Start(IReadOnlyDictionary<LanguageType, string>? files = null) =>
        TestGame.WithBeans(beans => beans.With<LocalizationManager>(manager => manager.Files = files ?? new Dictionary<LanguageType, string>
        {
            [LanguageType.En] = English,
            [LanguageType.Ru] = "A;икс\r\n",
            [LanguageType.De] = "A;x\nA;y\n",
        }));
}
