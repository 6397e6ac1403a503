/*
 * Runs one conversation on the screen. StartDialog stores the callback and the texts, then
 * SetDialogNode makes hidden answer buttons and prints a phrase. OnUpdate drives the printer, and
 * when the node's last phrase is written, ShowAnswers reveals the buttons. Choosing an answer
 * either enters the next node or closes the view. Close is where the callback is invoked, so
 * whatever ends the dialog has to settle callbackEnabled first.
 */
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.BackButton;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.MainQuest;

namespace Drelan.Kesh.Mission.Dialogs;

[Singleton]
public sealed class DialogsView : BaseView, IDialogsView, IBackButtonListener
{
    [Inject] private readonly IDialogsManager controller = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly ICommonGameUIController gameScreen = null!;
    [Inject] private readonly ISleepUIController sleepPanel = null!;
    [Inject] private readonly IMainQuestManager mainQuestManager = null!;

    /// <summary>
    /// Holds only the answers that can be seen in the current node, in their order; MakeAnswers
    /// rebuilds it for each node.
    /// </summary>
    private readonly List<SceneObject> optionsButtons = [];
    private PhrasePrinter printer = null!;
    private DialogNode currDialogNode = new();
    private int currNodePhrase;
    private Action? dialogCallback;

    /// <summary>Whether the player has agreed. False until then, as other screens can close the conversation at any time.</summary>
    private bool callbackEnabled;
    private string additionalText = "";
    private string forcedPhrase = "";
    private string[] injectedTexts = [];

    /// <summary>Parent of the answers' buttons.</summary>
    public SceneObject OptionsHolder { get; set; } = null!;

    /// <summary>Template of an answer's button.</summary>
    public Template OptionTemplate { get; set; } = null!;

    public Label MessageLabel { get; set; } = null!;

    /// <summary>The plate with the speaker's name. Hidden while nobody with a name speaks.</summary>
    public SceneObject SpeakerPlate { get; set; } = null!;

    public Label SpeakerName { get; set; } = null!;

    public Label SpeakerTrade { get; set; } = null!;

    public DialogSpeaker Speaker { get; set; } = null!;

    /// <summary>Shown while more phrases follow.</summary>
    public SceneObject More { get; set; } = null!;

    /// <summary>Speed at which a phrase appears, in letters a second.</summary>
    public float MessageAppearanceSpeed { get; set; } = 10;

    /// <summary>Longest time in which a whole phrase appears, in seconds.</summary>
    public float MaxMessageAppearanceTime { get; set; } = 3;

    public bool IsBrokenOff { get; private set; }

    public override IUIController GetCurrentController() => controller;

    public override ViewType GetViewType() => ViewType.Content;

    public override void PostResolved()
    {
        base.PostResolved();
        // Binds the label and the speaker as they are now, so both must be assigned before this
        // runs. A later change of either property doesn't reach the printer.
        printer = new(MessageLabel) { Appeared = Speaker.Say };
    }

    /// <summary>
    /// Ends the conversation and shows the game's screen again, unless the callback has started another one. Does nothing if none is open.
    /// </summary>
    public override void Close()
    {
        if (!IsOpened)
            return;
        base.Close();
        // Stops a phrase that is still appearing, without the call to OnPhraseWritten that would
        // reveal the answers.
        printer.Finish();
        Speaker.Show("");
        // The callback is taken out and its field cleared before the call, because the callback
        // may start another conversation. Clearing the field afterwards would erase the new
        // conversation's callback.
        var agreed = callbackEnabled ? dialogCallback : null;
        dialogCallback = null;
        agreed?.Invoke();
        if (IsOpened)
            return;
        gameScreen.Open();
        sleepPanel.SetPanelVisibility(true);
    }

    public void StartDialog(
        IDialogObject dialogObject, Action? callback, string additionalText, string injectedtext, string forcedPhrase) =>
        StartDialog(dialogObject, injectedtext.Length > 0 ? [injectedtext] : [], callback, additionalText, forcedPhrase);

    public void StartDialog(
        IDialogObject dialogObject, string[] injectedTexts, Action? callback, string additionalText, string forcedPhrase)
    {
        sleepPanel.SetPanelVisibility(false);
        (dialogCallback, callbackEnabled, IsBrokenOff) = (callback, false, false);
        (this.injectedTexts, this.additionalText, this.forcedPhrase) = (injectedTexts, additionalText, forcedPhrase);
        var speaker = dialogObject.GetSpeaker();
        SpeakerPlate.SetActive(speaker.Length > 0);
        // The keys are built from the tag: a speaker "SMITH" needs "SMITH_NAME" and "SMITH_INFO".
        // Without a speaker the labels keep their old texts behind the hidden plate.
        if (speaker.Length > 0)
            (SpeakerName.Text, SpeakerTrade.Text) =
                (localizationManager.Translate($"{speaker}_NAME"), localizationManager.Translate($"{speaker}_INFO"));
        Speaker.Show(speaker);
        // Comes last, because MakeAnswers checks dialogCallback and Print reads the stored texts.
        SetDialogNode(dialogObject.GetStartNode());
    }

    public void SetDialogNode(DialogNode dialogNode)
    {
        currDialogNode = dialogNode;
        // The buttons must exist before Print, which reveals them at once if the text is empty.
        MakeAnswers();
        // A forced phrase switches the random choice off and takes the place of phrase 0.
        // Otherwise a random node with three phrases gets index 0, 1 or 2. The node needs at least
        // one phrase, as Print reads the list at this index.
        currNodePhrase = dialogNode.RandomizedPhrase && forcedPhrase.Length == 0 ? Random.Shared.Next(dialogNode.Phrases.Count) : 0;
        Print(forcedPhrase);
    }

    public void DisableCallback() => callbackEnabled = false;

    public IReadOnlyList<SceneObject> GetButtons() => optionsButtons;

    public void ClosePanelClicked()
    {
        if (printer.IsPrinting || !currDialogNode.CloseByTapOnScreen)
            return;
        // Such a tap counts as an agreement, so Close invokes the callback.
        callbackEnabled = true;
        Close();
    }

    /// <summary>Called for a tap on the phrase. Shows the rest of it, then the next one, then the answers.</summary>
    public void NextNodePhrase()
    {
        if (printer.IsPrinting)
        {
            printer.Finish();
            // After Finish, Advance returns false, so OnUpdate won't make this call for a phrase
            // that was cut short.
            OnPhraseWritten();
        }
        else if (HasNextPhrase())
        {
            currNodePhrase++;
            // Empty, so that the later phrases of the node keep their own text.
            Print("");
        }
        else
            ShowAnswers();
    }

    public void BackButtonClicked(bool isSceneContext)
    {
        // Keeps its value after the closing, until the next StartDialog resets it.
        IsBrokenOff = true;
        // Goes through the controller, which disables the callback before it closes the view.
        controller.CloseCurrentDialog();
    }

    protected override void OnUpdate()
    {
        if (printer.Advance(Engine.Clock.Delta))
            OnPhraseWritten();
    }

    /// <summary>
    /// With three phrases, indexes 0 and 1 have a successor and index 2 has none. A randomized node
    /// says a single phrase, so it has none at any index.
    /// </summary>
    private bool HasNextPhrase() => !currDialogNode.RandomizedPhrase && currNodePhrase + 1 < currDialogNode.Phrases.Count;

    private void Print(string forced)
    {
        var phrase = currDialogNode.Phrases[currNodePhrase];
        // A forced key replaces only the text. The colour and the permission for additional text
        // still come from the phrase at this index.
        var key = mainQuestManager.FindKey(localizationManager, forced.Length > 0 ? forced : phrase.PhraseText);
        var text = localizationManager.Translate(new LocalizationManager.String(key), [.. injectedTexts]);
        if (phrase.AdditionalTextAllowed && additionalText.Length > 0)
            text += $"\n{additionalText}";
        if (phrase.TextColor is { } colour)
            MessageLabel.Color = colour;
        printer.Print(text, MessageAppearanceSpeed, MaxMessageAppearanceTime);
        Speaker.SetTalking(printer.IsPrinting);
        More.SetActive(false);
        // An empty text never counts as printing, so Advance would not report its end and the
        // answers would stay hidden.
        if (!printer.IsPrinting)
            OnPhraseWritten();
    }

    private void OnPhraseWritten()
    {
        Speaker.SetTalking(false);
        More.SetActive(HasNextPhrase());
        if (!HasNextPhrase())
            ShowAnswers();
    }

    private void ShowAnswers()
    {
        foreach (var button in optionsButtons)
            button.SetActive(true);
        Engine.Module<UserInterface>().NoteOpening();
    }

    private void MakeAnswers()
    {
        foreach (var button in optionsButtons)
            button.Destroy();
        optionsButtons.Clear();
        foreach (var answer in currDialogNode.Answers)
        {
            // Negative progress means that the state isn't reached, and the answer gets no button.
            // The numbers come from the count of buttons made, so they have no gap: if the second
            // of three answers is left out, the third gets number 2.
            if (answer.MainQuestState is { } state && mainQuestManager.GetProgress(state) < 0)
                continue;
            // Made inactive, so that the answers stay out of sight until ShowAnswers.
            var button = OptionTemplate.Instantiate(OptionsHolder, prepare: made => made.SetActive(false));
            optionsButtons.Add(button);
            var text = localizationManager.Translate(mainQuestManager.FindKey(localizationManager, answer.AnswerText));
            // Without a callback, an answer that would agree gets null instead of an action, even
            // if it leads to another node.
            button.Get<DialogAnswer>()!.Show(
                text + answer.AdditionalText, optionsButtons.Count, !answer.CloseWithoutCallback, answer.AnswerColor,
                dialogCallback is not null || answer.CloseWithoutCallback ? () => Choose(answer) : null);
        }
    }

    private void Choose(Answer answer)
    {
        // An answer with a next node neither agrees nor closes; callbackEnabled is settled only by
        // the answer that ends the conversation.
        if (answer.NextNode is { } next)
        {
            SetDialogNode(next);
            return;
        }
        callbackEnabled = !answer.CloseWithoutCallback;
        Close();
    }
}
