using System.Numerics;
using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>Keeps the saved state of the local player up to date.</summary>
internal sealed class SavedPlayer(IPreferenceManager preferences)
{
    public PlayerState State { get; } = preferences.LoadValue(PlayerManager.PlayerStatePreferenceKey, new PlayerState());

    /// <summary>Position of the bed that the player has used last.</summary>
    public Vector3 LastBed => State.UsedBedsHistory.GetAt(State.UsedBedsHistory.Count - 1).Value;

    /// <summary>Called in each physics step while the player can move.</summary>
    /// <param name="isVisiting">Whether he is in a friend's world. His place in his own world doesn't change then.</param>
    public void Note(NetworkPlayer player, bool onGround, bool isVisiting)
    {
        var (health, stamina) = (player.PlayerHealth, player.PlayerStamina);
        // Save a spirit without health, so that the player is still dead when he comes back. If he only dreams, he is a spirit just for
        // now.
        State.IsSpirit = player.IsSpirit() && player.WakeUpPosition is null;
        State.HealthPercent = State.IsSpirit ? 0 : health.GetHealth() / health.GetMaxHealth();
        State.StaminaPercent = stamina.GetStamina() / stamina.GetMaxStamina();
        if (!isVisiting && player.WakeUpPosition is { } bed)
            State.Position = bed;
        else if (!isVisiting && onGround && !player.IsSleeping)
            (State.Position, State.Rotation) = (player.Transform.Position, player.Transform.Rotation);
        Save();
    }

    /// <summary>
    /// Called when the player dies. While he is dead, <see cref="Note"/> isn't called. If he leaves the game now, he must still be dead
    /// when he comes back.
    /// </summary>
    public void NoteDeath()
    {
        State.HealthPercent = 0;
        Save();
    }

    public void AddBed(string guid, Vector3 place)
    {
        State.UsedBedsHistory.Remove(guid);
        State.UsedBedsHistory.Add(guid, place);
        Save();
    }

    public void RemoveBed(string guid)
    {
        if (State.UsedBedsHistory.Remove(guid))
            Save();
    }

    public void Save() => preferences.SaveValue(PlayerManager.PlayerStatePreferenceKey, State);
}
