namespace Drelan.Kesh.Mission.Dialogs;

/// <summary>Gives the speaker of a dialog a face and a voice on the screen.</summary>
public abstract class DialogSpeaker : Component
{
    /// <summary>Shows a character, by his tag. Empty shows nobody.</summary>
    public abstract void Show(string npcName);

    /// <summary>Called for each letter of the phrase as it appears.</summary>
    public abstract void Say(char letter);

    /// <summary>Called when the speaker begins to speak, and when he begins to listen.</summary>
    public abstract void SetTalking(bool isTalking);
}
