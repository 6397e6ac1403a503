/*
 * Dresses the main menu's figure once, when the component starts, with the look and equipment
 * saved in the preferences. The clothes helper is first initialised and stripped back to its
 * defaults, then given the saved colours, customizations and equipment, in that order.
 */
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.Mannequin;

/// <summary>Shows the player's look and equipment on the figure in the main menu.</summary>
public sealed class MainMenuMannequinHandler : Component, ISubBean
{
    [Inject] private readonly IPreferenceManager preferenceManager = null!;

    protected override void OnStart()
    {
        // Fills preferenceManager, which is null until then, so this has to come before the first
        // LoadValue.
        SceneContext.Instance.InjectDependenciesTo(this);
        var clothesHelper = SceneObject.Get<PlayerClothesHelper>()!;
        clothesHelper.Init();
        clothesHelper.Undress();
        clothesHelper.ResetCustomization(equipDefault: true);
        // Without a saved state, the look is that of a new PlayerState.
        var look = preferenceManager.LoadValue(PlayerManager.PlayerManager.PlayerStatePreferenceKey, new PlayerState()).CustomizationState;
        clothesHelper.SetSkinColor(look.SkinColor);
        clothesHelper.SetHairColor(look.HairColor);
        clothesHelper.SetFaceVegetationColor(look.FaceVegetationColor);
        clothesHelper.SelectCustomizations((look.Customizations ?? []).Values);
        if (preferenceManager.LoadValue(InventoryManager.InventoryStatePreferenceKey, new InventoryState()).equippedItems is { } equipment)
            clothesHelper.Dress(equipment.Values);
    }
}
