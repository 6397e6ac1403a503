using Drelan.Kesh.Common.Database;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Dialogs;

/// <summary>A conversation.</summary>
public interface IDialogObject : IInfo
{
    DialogNode GetStartNode();

    /// <summary>Tag of the character who speaks; empty for a voice without a body.</summary>
    string GetSpeaker();
}

/// <param name="Speaker">The character who speaks; empty for a voice without a body.</param>
public sealed record DialogObject([property: SelectiveString("DialogsNames")] string DialogName, string Speaker, DialogNode StartNode)
    : IDialogObject
{
    public string GetName() => DialogName;

    public DialogNode GetStartNode() => StartNode;

    public string GetSpeaker() => Speaker;
}

/// <summary>
/// A part of a conversation: what is said, and the answers that the player can give. An answer may lead back to an earlier part.
/// </summary>
public sealed class DialogNode
{
    /// <summary>The phrases of the speaker, at least one.</summary>
    public IReadOnlyList<Phrase> Phrases { get; init; } = [];

    /// <summary>Whether only one of the phrases is said, chosen at random, instead of all in their order.</summary>
    public bool RandomizedPhrase { get; init; }

    public IReadOnlyList<Answer> Answers { get; set; } = [];

    public bool CloseByTapOnScreen { get; init; }
}

/// <param name="PhraseText">Translation key of the phrase.</param>
/// <param name="AdditionalTextAllowed">Whether the dialog's additional text may follow the phrase.</param>
/// <param name="TextColor">Null takes the colour of the screen.</param>
public sealed record Phrase(string PhraseText, bool AdditionalTextAllowed = false, Color? TextColor = null);

/// <param name="AnswerText">Translation key of the answer.</param>
/// <param name="NextNode">The part that follows. Null ends the conversation.</param>
/// <param name="CloseWithoutCallback">Whether the answer agrees to nothing. Such an answer can always be given.</param>
public sealed record Answer(string AnswerText, DialogNode? NextNode = null, bool CloseWithoutCallback = false)
{
    /// <summary>Follows the translated text without being translated.</summary>
    public string AdditionalText { get; init; } = "";

    public Color? AnswerColor { get; init; }

    /// <summary>Whether the answer can be given in every state of the main story.</summary>
    public bool IsAlwaysPossible => MainQuestState is null;

    /// <summary>The state that the main story must have reached before the player can give this answer. Null if he always can.</summary>
    [SelectiveString(nameof(IsAlwaysPossible), false, nameof(SelectiveStringTagsContainer.MainQuestState))]
    public string? MainQuestState { get; init; }
}

public sealed class DialogsDatabase(IEnumerable<DialogObject> entities) : Database<DialogObject>(entities);
