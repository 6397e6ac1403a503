using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.Dialogs;

/// <summary>A conversation.</summary>
public interface IDialogObject : IInfo
{
    DialogNode GetStartNode();

    /// <summary>Tag of the character who speaks; empty for a voice without a body.</summary>
    string GetSpeaker();
}

/// <param name="Speaker">The character who speaks; empty for a voice without a body.</param>
public sealed record DialogObject(string DialogName, string Speaker, DialogNode StartNode) : IDialogObject
{
    public string GetName() => DialogName;

    public DialogNode GetStartNode() => StartNode;

    public string GetSpeaker() => Speaker;
}

/// <summary>What is said before the player answers, and his answers. Nodes may lead back to earlier ones.</summary>
public sealed class DialogNode
{
    /// <summary>At least one.</summary>
    public IReadOnlyList<Phrase> Phrases { get; init; } = [];

    /// <summary>One of the phrases is said, instead of all in their order.</summary>
    public bool RandomizedPhrase { get; init; }

    public IReadOnlyList<Answer> Answers { get; set; } = [];

    public bool CloseByTapOnScreen { get; init; }
}

/// <param name="PhraseText">Text key.</param>
/// <param name="AdditionalTextAllowed">What the speaker has to add may follow.</param>
/// <param name="TextColor">None takes the colour of the screen.</param>
public sealed record Phrase(string PhraseText, bool AdditionalTextAllowed = false, Color? TextColor = null);

/// <param name="AnswerText">Text key.</param>
/// <param name="NextNode">None ends the conversation.</param>
/// <param name="CloseWithoutCallback">It agrees to nothing, and can always be given.</param>
public sealed record Answer(string AnswerText, DialogNode? NextNode = null, bool CloseWithoutCallback = false)
{
    /// <summary>Follows the translated text as it is.</summary>
    public string AdditionalText { get; init; } = "";

    public Color? AnswerColor { get; init; }
}

public sealed class DialogsDatabase(IEnumerable<DialogObject> entities) : Database<DialogObject>(entities);
