using Drelan.Kesh.Common.Kit;

namespace Drelan.Kesh.Tests.Engine.Interface;

public class TextTests
{
    [Fact]
    public void Typing_erasing_and_selecting_edit_the_text()
    {
        var submitted = new List<string>();
        using var game = new InterfaceGame(canvas => canvas.Element("Field", e => e.With<Image>()
            .With<InputField>(field => (field.MaxLength, field.Submitted) = (8, submitted.Add))
            .Element("Text", t => t.With<Label>())));
        var field = game["Field"].Get<InputField>()!;
        field.Label = game["Field/Text"].Get<Label>();

        void Press(params Key[] keys)
        {
            foreach (var key in keys)
            {
                game.Hand.Tap(key);
                game.Step(2);
            }
        }

        game.Hand.Type("nobody hears this");
        game.Step();
        game.In(field.Activate);
        game.Hand.Type("Привет\n, é");
        game.Step();
        Assert.Equal("Привет, ", field.Text);

        Press(Key.Backspace, Key.Backspace, Key.Left, Key.Delete, Key.Home);
        game.Hand.Type("7");
        game.Step();
        Assert.Equal("7Приве", field.Text);

        game.Hand.Press(Key.LeftControl);
        Press(Key.A, Key.X, Key.V, Key.V);
        game.Hand.Release(Key.LeftControl);
        Press(Key.Enter);
        Assert.Equal(["7Приве7П"], submitted);
        Assert.False(game.Interface.IsTyping);

        game.In(field.Activate);
        Press(Key.Backspace);
        // No font has emoji. They are dropped, although the field has room for them.
        Press(Key.Backspace, Key.Backspace, Key.Backspace);
        game.Hand.Type("👍🏽é🌲");
        game.Step();
        Assert.Equal("7Приé", field.Text);
    }

    [Fact]
    public void A_double_click_selects_the_whole_text_although_the_mouse_moves_a_little()
    {
        using var game = new InterfaceGame(canvas => canvas
            .Element("Field", e => e.Pin(Anchor.BottomLeft, 0, 0, 400, 60).Field(out _, text: "Two words")));
        game.MoveTo(60, 30);
        game.Press();
        game.Release();
        game.Press();
        game.MoveTo(61, 30);
        game.Release();
        Assert.Equal((0, 9), game["Field"].Get<InputField>()!.Selection);
    }

    [Fact]
    public void Caret_and_arrow_keys_follow_text_that_runs_from_right_to_left()
    {
        using var game = new InterfaceGame(canvas => canvas.Element("Field", e => e.With<Image>().With<InputField>()
            .Element("Text", t => t.With<Label>())));
        game.In(() => Drelan.Kesh.Common.Kit.Fonts.Install(game.Engine));
        var field = game["Field"].Get<InputField>()!;
        field.Label = game["Field/Text"].Get<Label>();
        game.In(field.Activate);
        game.Hand.Type("ارو");
        game.Step();
        game.Hand.Tap(Key.Right);
        game.Step(2);
        game.Hand.Type("د");
        game.Step();
        Assert.Equal("اردو", field.Text);

        var layout = new TextLayout();
        layout.Set(game.Interface.Fonts, game.Interface.DefaultFont, field.Text, float.PositiveInfinity);
        Assert.Equal(0, layout.PlaceOf(4), 0.001f);
        Assert.Equal(4, layout.LetterAt(0, 0));
    }

    /// <summary>Scripts that join letters, stack marks, run from right to left, or need another typeface.</summary>
    [Theory]
    [InlineData("Yaromir")]
    [InlineData("♕ Vasil")]
    [InlineData("Ярослав")]
    [InlineData("বাংলা")]
    [InlineData("اردو")]
    [InlineData("日本語")]
    [InlineData("우리말")]
    public void The_fonts_have_the_letters_of_every_language(string text)
    {
        using var game = new InterfaceGame(canvas => { });
        game.In(() => Drelan.Kesh.Common.Kit.Fonts.Install(game.Engine));
        var layout = new TextLayout();
        layout.Set(game.Interface.Fonts, Drelan.Kesh.Common.Kit.Fonts.Title, text, float.PositiveInfinity);
        Assert.All(layout.Glyphs, glyph => Assert.NotEqual(0, glyph.Index));
        Assert.True(layout.Width > 1);
    }

    [Fact]
    public void The_fonts_have_all_letters_of_the_games_texts()
    {
        using var game = new InterfaceGame(canvas => { });
        game.In(() => Drelan.Kesh.Common.Kit.Fonts.Install(game.Engine));
        var letters =
            string.Concat(Drelan.Kesh.Content.Texts.Written.Values).EnumerateRunes().Where(letter => letter.Value > ' ').Distinct();
        Assert.Equal("", string.Concat(
            letters.Where(letter => !game.Interface.Fonts.FaceFor(Drelan.Kesh.Common.Kit.Fonts.Title, letter.Value).Has(letter.Value))));
    }

    /// <summary>French puts one before every colon, question and exclamation mark.</summary>
    [Fact]
    public void A_space_that_keeps_words_together_is_as_wide_as_others_in_titles()
    {
        using var game = new InterfaceGame(canvas => { });
        game.In(() => Drelan.Kesh.Common.Kit.Fonts.Install(game.Engine));
        float WidthOf(string text)
        {
            var layout = new TextLayout();
            layout.Set(game.Interface.Fonts, Drelan.Kesh.Common.Kit.Fonts.Title, text, float.PositiveInfinity);
            return layout.Width;
        }

        Assert.Equal(WidthOf("Combien ?"), WidthOf("Combien\u00A0?"), 3);
    }

    /// <summary>The second text has the letters in the order in which players see them, from left to right.</summary>
    [Theory]
    [InlineData("اردو 12 Kesh", "Kesh 12 ودرا", "ur")]
    [InlineData("+2.5% اردو", "ودرا +2.5%")]
    [InlineData("-0.3/اردو", "ودرا/-0.3")]
    [InlineData("اردو: 10.0.0.7:5055", "10.0.0.7:5055 :ودرا")]
    [InlineData("اردو Old Oak 7 اردو", "ودرا Old Oak 7 ودرا")]
    [InlineData("Kesh اردو 1.5, 3", "3 ,1.5 ودرا Kesh", "ur")]
    [InlineData("اردو has come.", "ودرا has come.")]
    [InlineData("اردو, 7 Mar", "ودرا, 7 Mar")]
    public void Right_to_left_text_keeps_numbers_and_foreign_words_readable(string text, string seen, string language = "en")
    {
        using var game = new InterfaceGame(canvas => { });
        game.In(() => Drelan.Kesh.Common.Kit.Fonts.Install(game.Engine));
        game.In(() => game.Interface.Fonts.Language = language);
        var layout = new TextLayout();
        layout.Set(game.Interface.Fonts, Drelan.Kesh.Common.Kit.Fonts.Text, text, float.PositiveInfinity);
        Assert.Equal(seen, string.Concat(layout.Glyphs.OrderBy(glyph => glyph.X).Select(glyph => text[glyph.Letter])));
    }

    [Fact]
    public void Names_in_two_scripts_follow_the_direction_of_a_new_language_at_once()
    {
        using var game = new InterfaceGame(canvas => canvas.Element("Name", name => name.With<Label>(label => label.Text = "Ali علی")));
        game.In(() => Drelan.Kesh.Common.Kit.Fonts.Install(game.Engine));
        foreach (var language in new[] { "en", "ur", "en" })
            game.In(() =>
            {
                game.Interface.Fonts.Language = language;
                Assert.Equal(language == "ur", game["Name"].Get<Label>()!.RightToLeft);
            });
    }

    /// <summary>The typeface of titles has only Latin and Cyrillic letters, and wide spaces between them.</summary>
    [Fact]
    public void Spaces_between_words_come_from_the_typeface_of_the_words()
    {
        using var game = new InterfaceGame(canvas => { });
        game.In(() => Drelan.Kesh.Common.Kit.Fonts.Install(game.Engine));
        var layout = new TextLayout();
        layout.Set(game.Interface.Fonts, Drelan.Kesh.Common.Kit.Fonts.Title, "اردو বাংলা", float.PositiveInfinity);
        Assert.Equal(layout.Glyphs.Single(glyph => glyph.Letter == 0).Face, layout.Glyphs.Single(glyph => glyph.Letter == 4).Face);
    }

    [Fact]
    public void Turkish_texts_keep_the_dot_of_an_i()
    {
        using var game = new InterfaceGame(canvas => { });
        game.In(() => Drelan.Kesh.Common.Kit.Fonts.Install(game.Engine));
        game.Interface.Fonts.Language = "tr";
        var layout = new TextLayout();
        layout.Set(game.Interface.Fonts, Drelan.Kesh.Common.Kit.Fonts.Title, "iİ", float.PositiveInfinity);
        Assert.Equal(layout.Glyphs[1].Index, layout.Glyphs[0].Index);
        // In other languages, these two letters are drawn as one, without the dot.
        layout.Set(game.Interface.Fonts, game.Interface.DefaultFont, "fi", float.PositiveInfinity);
        Assert.Equal(2, layout.Glyphs.Count);
    }

    /// <summary>Latin spaces and punctuation are too small for other scripts.</summary>
    [Theory]
    [InlineData("বন", " ", 0.25f)]
    [InlineData("বন", ", ", 0.5f)]
    [InlineData("جنگل", " ", 0.2f)]
    [InlineData("숲", " ", 0.2f)]
    [InlineData("森", "“", 0.9f)]
    [InlineData("森", "…", 0.9f)]
    public void Signs_between_words_have_the_size_that_their_script_needs(string word, string signs, float width)
    {
        using var game = new InterfaceGame(canvas => { });
        game.In(() => Drelan.Kesh.Common.Kit.Fonts.Install(game.Engine));
        var layout = new TextLayout();
        float WidthOf(string text)
        {
            layout.Set(game.Interface.Fonts, Drelan.Kesh.Common.Kit.Fonts.Bold, text, float.PositiveInfinity);
            return layout.Width;
        }

        Assert.True(WidthOf(signs + word + signs + word) > 2 * (WidthOf(word) + width));
        // Signs within a number look like its digits.
        Assert.Equal(WidthOf(word) + WidthOf("+2.5%"), WidthOf($"{word}+2.5%"), 0.001f);
    }

    [Fact]
    public void Long_texts_wrap_between_words_and_split_only_words_longer_than_a_line()
    {
        using var game = new InterfaceGame(canvas => { });
        game.In(() => Drelan.Kesh.Common.Kit.Fonts.Install(game.Engine));
        var layout = new TextLayout();
        float WidthOf(string text)
        {
            layout.Set(game.Interface.Fonts, game.Interface.DefaultFont, text, float.PositiveInfinity);
            return layout.Width;
        }
        string Lines(string text, float width)
        {
            layout.Set(game.Interface.Fonts, game.Interface.DefaultFont, text, width);
            return string.Join('|', layout.Lines.Select(line => text[line.Start..line.End]));
        }

        Assert.Equal("a birch|and an oak|x", Lines("a birch and an oak\nx", WidthOf("and an oak")));
        Assert.Equal("Unus|ual", Lines("Unusual", WidthOf("Unus")));
        Assert.Equal("森へ入|る、夜に", Lines("森へ入る、夜に", WidthOf("森へ入る")));
        Assert.Equal("来た！|夜が", Lines("来た！　夜が", WidthOf("来た！")));
        Assert.Equal("小さなわらの|三角壁", Lines("小さなわらの三角壁", WidthOf("小さなわらの三角")));
        Assert.Equal("池の主|ヴィズフ", Lines("池の主ヴィズフ", WidthOf("池の主ヴィズ")));
        Assert.Equal("늑대|숲이|속삭인다", Lines("늑대 숲이 속삭인다", WidthOf("속삭인다")));
        // No word is left alone on the last line if another one can join it.
        const string Tale = "The owl sits in the old oak by the pond.";
        Assert.Equal("The owl sits in the old oak by the|pond. Ho!", Lines($"{Tale} Ho!", WidthOf(Tale)));
    }
}
