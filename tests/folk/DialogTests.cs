using System.Numerics;
using Drelan.Kesh.Content;
using Drelan.Kesh.Content.Dialogs;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.Dialogs;
using Drelan.Kesh.Mission.MainQuest;
using Drelan.Kesh.Tests.Play;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Folk;

public sealed class DialogTests
{
    [Theory]
    [InlineData(60, 3)]
    [InlineData(20, 2)]
    [InlineData(300, 3)]
    public void A_phrase_appears_letter_by_letter_within_its_longest_time(int letters, float seconds)
    {
        using var game = new TestGame();
        game.Open(scene => scene.Object(InterfaceBuilding.Element("Text"), text => text.With<Label>()));
        game.In(() =>
        {
            var label = game.Engine.Scenes.Active.Find("Text")!.Get<Label>()!;
            var printer = new PhrasePrinter(label);
            printer.Print(new('a', letters), speed: 10, longest: 3);
            Assert.False(printer.Advance(seconds / 2 - 0.001f));
            Assert.Equal(letters / 2, label.VisibleLetters);
            Assert.False(printer.Advance(seconds / 2 - 0.01f));
            Assert.True(printer.Advance(0.02f));
            Assert.False(printer.IsPrinting);
        });
    }

    /// <summary>Every phrase has its text, and every way through a conversation comes to an end.</summary>
    [Fact]
    public void Every_conversation_has_its_texts_and_an_end()
    {
        var written = Texts.Written[LanguageType.En].Split('\n').Select(line => line.Split(';')[0]).ToHashSet();
        foreach (var dialog in Conversations.All)
        {
            var (open, seen) = (new Stack<DialogNode>([dialog.StartNode]), new HashSet<DialogNode>());
            while (open.TryPop(out var node))
                if (seen.Add(node))
                    foreach (var answer in node.Answers)
                        if (answer.NextNode is { } next)
                            open.Push(next);
            Assert.Contains(seen, node => node.Answers.Any(answer => answer.NextNode is null));
            Assert.All(seen, node => Assert.NotEmpty(node.Phrases));
            Faults.None(seen.SelectMany(node =>
                node.Phrases.Select(phrase => phrase.PhraseText).Concat(node.Answers.Select(answer => answer.AnswerText))).Except(written));
            if (dialog.Speaker.Length > 0)
                Faults.None(new[] { $"{dialog.Speaker}_NAME", $"{dialog.Speaker}_INFO" }.Except(written));
        }
        // Texts for players who have beaten Vizuv replace others.
        const string Ending = "_VICTORY";
        Assert.DoesNotContain(written, key => key.EndsWith(Ending, StringComparison.Ordinal) && !written.Contains(key[..^Ending.Length]));
    }

    [Theory]
    [InlineData(DialogName.VelesQuestVizuvRepeat, MainQuestStateName.FindTemple, 2)]
    [InlineData(DialogName.VelesQuestVizuvRepeat, MainQuestStateName.WaitForInformation, 3)]
    [InlineData(DialogName.VizuvIntro, MainQuestStateName.FindTemple, 2, Key.Space, Key.Digit1)]
    [InlineData(DialogName.VizuvIntro, MainQuestStateName.WaitForInformation, 3, Key.Space, Key.Digit1)]
    public void The_player_can_tell_others_what_the_imps_say_only_after_he_has_beaten_them(
        string dialog, string state, int answers, params Key[] keys)
    {
        using var player = new SoloPlayer();
        player.PlayAlone();
        var game = player.Game;
        game.In(() => game.Bean<IMainQuestManager>().SetState(state));
        game.Step(3);
        game.In(() => game.Bean<IDialogsManager>().StartDialog(dialog, null, "", "", ""));
        foreach (var key in keys)
            player.Tap(key);
        Assert.Equal(answers, game.In(() => game.Bean<IDialogsView>().GetButtons().Count));
    }

    [Fact]
    public void A_conversation_does_not_begin_with_the_picture_of_the_former_speaker()
    {
        using var player = new SoloPlayer();
        player.PlayAlone();
        var pictures = new List<Texture?>();
        foreach (var dialog in new[] { DialogName.VendorIntro, DialogName.VelesMain })
            player.Game.In(() =>
            {
                player.Game.Bean<IDialogsManager>().StartDialog(dialog, null, "", "", "");
                pictures.Add(((DialogsView)player.Game.Bean<IDialogsView>()).Speaker.SceneObject.Get<TexturePicture>()!.Texture);
                player.Game.Bean<IDialogsManager>().CloseCurrentDialog();
            });
        Assert.NotSame(pictures[0], pictures[1]);
    }

    [Fact]
    public void The_picture_of_Veles_shows_all_of_his_horns_as_he_moves()
    {
        using var player = new SoloPlayer();
        player.PlayAlone();
        var game = player.Game;
        game.In(() => game.Bean<IDialogsManager>().StartDialog(DialogName.VelesMain, null, "", "", ""));
        var stage = game.Engine.Scenes.Active.Roots.Single(root => root.Name == "Speaker");
        var (eye, figure) = (stage.GetBelow<Camera>()!, stage.GetBelow<Animator>()!);
        for (var frame = 0; frame < 500; frame++)
        {
            game.Step();
            foreach (var side in new[] { 1, -1 })
            {
                var tip = new Vector3(side * 0.222f, 0.53f, 0.08f) * figure.Skeleton.Rig.HeadScale;
                var place = figure.Skeleton.Place(Bones.Head) + Vector3.Transform(tip, figure.Skeleton.Turn(Bones.Head));
                Assert.InRange(game.In(() => eye.WorldToViewport(figure.Transform.ToWorld(place)).Y), 0, 0.99f);
            }
        }
    }

    [Fact]
    public void A_conversation_has_consequences_only_if_the_player_agrees()
    {
        using var player = new SoloPlayer();
        player.PlayAlone();
        var game = player.Game;
        var agreed = 0;

        // The last phrase of "Upgrade" offers three answers: agree, hear more, and leave.
        Talk(() => agreed++, Key.Digit3);
        Assert.Equal(0, agreed);
        Talk(() => agreed++, Key.Escape);
        Assert.Equal(0, agreed);
        // The bag takes the place of the conversation.
        Talk(() => agreed++, Key.I);
        Assert.Equal(0, agreed);
        Talk(null, Key.Digit1);
        Assert.True(game.In(() => game.Bean<IDialogsView>().IsActive()));
        game.In(() => game.Bean<IDialogsManager>().CloseCurrentDialog());
        Talk(() => agreed++, Key.Digit2, Key.Space, Key.Digit1);
        Assert.Equal(1, agreed);
        Assert.False(game.In(() => game.Bean<IDialogsView>().IsActive()));

        void Talk(Action? callback, params Key[] keys)
        {
            game.In(() => game.Bean<IDialogsManager>().StartDialog(DialogName.CookUpgrade, callback, "", "", ""));
            game.Step(3);
            player.Tap(Key.Space);
            foreach (var key in keys)
                player.Tap(key);
        }
    }
}
