using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.Customization;
using Drelan.Kesh.Mission.PlayerPropertiesManager;
using Drelan.Kesh.Mission.SocialAnims;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>The looks that the local player owns, and those that he has chosen. Every change is published to the other players.</summary>
/// <param name="save">Saves the player state that the look is part of.</param>
internal sealed class ChosenLook(CustomizationState state, Action save) : IPostInject
{
    public const string FirstStartPlayerStateKey = "FirstStartPlayerState";

    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly IPlayerPropertiesManager playerPropertiesManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;

    public CustomizationState State => state;

    public List<string> Worn => [.. (state.Customizations ?? []).Values];

    public void PostInject()
    {
        TakeFirstChoice();
        Publish();
    }

    public bool Owns(string customization) => state.UnlockedCustomizations.Contains(customization);

    public void Unlock(string customization)
    {
        if (Owns(customization))
            return;
        state.UnlockedCustomizations.Add(customization);
        save();
        Publish();
    }

    public void Apply(string customization, NetworkPlayer? player)
    {
        if (!Owns(customization) || Worn.Contains(customization) || databaseManager.FindInfo<IInfo>(customization) is not { } info)
            return;
        if (info is ISocialAnim)
            player?.Emote(customization);
        if (info is not ICustomizationItem item)
            return;
        if (!item.IsPaint())
            Wear(item.GetSlot(), customization, player);
        else if (item.GetSlot() == ModelSubmeshSlot.Hair)
            state.HairColor = customization;
        else if (item.GetSlot() == ModelSubmeshSlot.FaceVegetation)
            state.FaceVegetationColor = customization;
        save();
        preferenceManager.SaveSoon();
        Publish();
    }

    private void Publish() => playerPropertiesManager.SetProperty(PlayerDresser.CustomizationProperty, state);

    /// <summary>
    /// Takes over the look that the player has chosen before his first game. The choice is deleted afterwards, so this happens once.
    /// </summary>
    private void TakeFirstChoice()
    {
        if (preferenceManager.LoadValue<CustomizationState?>(FirstStartPlayerStateKey, null) is not { } chosen)
            return;
        (state.HairColor, state.FaceVegetationColor, state.SkinColor) = (chosen.HairColor, chosen.FaceVegetationColor, chosen.SkinColor);
        state.Customizations ??= [];
        foreach (var (slot, customization) in chosen.Customizations ?? [])
        {
            state.Customizations[slot] = customization;
            // Without this, the player could never go back to his first look.
            if (!Owns(customization))
                state.UnlockedCustomizations.Add(customization);
        }
        save();
        preferenceManager.SaveValue<CustomizationState?>(FirstStartPlayerStateKey, null);
    }

    private void Wear(ModelSubmeshSlot slot, string customization, NetworkPlayer? player)
    {
        var worn = state.Customizations ??= [];
        worn[slot] = customization;
        var displaced = player?.PlayerClothes.ToggleCustomization(customization) ?? [];
        foreach (var (other, its) in worn.ToArray())
            if (displaced.Contains(its))
                worn.Remove(other);
    }
}
