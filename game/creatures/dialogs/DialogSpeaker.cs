namespace Drelan.Kesh.Mission.Dialogs;

/// <summary>Gives whoever speaks a face and a voice on the screen.</summary>
public abstract class DialogSpeaker : Component
{
    /// <summary>Tag of the character; empty shows nobody.</summary>
    public abstract void Show(string npcName);

    /// <summary>A letter of what he says has appeared.</summary>
    public abstract void Say(char letter);

    /// <summary>He has begun to speak, or to listen.</summary>
    public abstract void SetTalking(bool isTalking);
}
