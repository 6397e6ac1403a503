using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Customization;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>Dresses a human figure: shows the meshes of its clothes and looks, and hides the bare body parts below them.</summary>
public sealed class PlayerClothesHelper : Component, ISubBean
{
    private readonly HashSet<string> shown = [];
    private readonly Dictionary<WeaponSlot, SceneObject> weaponBySlot = [];
    private readonly List<Component> hidden = [];
    private List<string> currentClothes = [];
    private List<string> currentCustomizations = [];
    private Color skinColor = Color.White;
    private Color hairColor = Color.White;
    private Color faceVegColor = Color.White;
    private IDatabaseManager? databaseManager;
    private IPlayerManager? playerManager;
    private Puppet? puppet;

    public Wardrobe Wardrobe { get; set; } = new();

    /// <summary>The objects that follow the right and the left hand. What the figure holds is attached to them.</summary>
    public SceneObject? RightHand { get; set; }

    public SceneObject? LeftHand { get; set; }

    public void Init()
    {
        databaseManager ??= SceneContext.Instance.GetBean<IDatabaseManager>();
        puppet ??= SceneObject.GetBelow<Puppet>(inactiveToo: true);
    }

    /// <summary>Puts on these clothes and no others. Tags of anything but clothes are ignored.</summary>
    public void Dress(IEnumerable<string> clothesEquipment)
    {
        currentClothes = [.. clothesEquipment];
        Undress();
        foreach (var row in Wardrobe.Clothes)
            if (currentClothes.Contains(row.EquipmentId))
                Cover(row.SubmeshList, row.Slots, Wardrobe.DefaultClothes);
        Show();
    }

    public void Undress()
    {
        shown.ExceptWith(Wardrobe.Clothes.SelectMany(row => row.SubmeshList));
        shown.UnionWith(Wardrobe.DefaultClothes.Select(piece => piece.Submesh));
        Show();
    }

    public void UndressBySlot(ModelSubmeshSlot slot)
    {
        shown.ExceptWith(Wardrobe.Clothes.Where(row => row.Slots.Contains(slot)).SelectMany(row => row.SubmeshList));
        shown.UnionWith(Wardrobe.DefaultClothes.Where(piece => piece.Slot == slot).Select(piece => piece.Submesh));
        Show();
    }

    /// <summary>Shows or hides one piece of clothing, without changing the body parts below it.</summary>
    public void ToggleClothes(string clothesEquipment, bool active)
    {
        foreach (var row in Wardrobe.Clothes)
            if (row.EquipmentId == clothesEquipment)
                Toggle(row.SubmeshList, active);
        Show();
    }

    public void SelectCustomizations(IEnumerable<string> customizations)
    {
        currentCustomizations = [.. customizations];
        ResetCustomization(equipDefault: false);
        foreach (var row in Wardrobe.Customizations)
            if (currentCustomizations.Contains(row.CustomizationId))
                Cover(row.SubmeshList, row.Slots, Wardrobe.DefaultCustomizations);
        Show();
    }

    public void ResetCustomization(bool equipDefault)
    {
        shown.ExceptWith(Wardrobe.Customizations.SelectMany(row => row.SubmeshList));
        foreach (var piece in Wardrobe.DefaultCustomizations)
            Toggle([piece.Submesh], equipDefault);
        Show();
    }

    /// <summary>
    /// Puts on a look and returns the tags of all other looks for the same slots. Null if the figure doesn't have this look.
    /// </summary>
    public List<string>? ToggleCustomization(string customization)
    {
        if (Find(customization) is not { } row)
            return null;
        var displaced = row.Slots.SelectMany(CancelCustomizationBySlot).Distinct().ToList();
        displaced.Remove(customization);
        Toggle(row.SubmeshList, true);
        Show();
        return displaced;
    }

    public List<string> CancelCustomizationBySlot(ModelSubmeshSlot slot)
    {
        var cancelled = Wardrobe.Customizations.Where(row => row.Slots.Contains(slot)).ToArray();
        foreach (var row in cancelled)
            Toggle(row.SubmeshList, false);
        Show();
        return [.. cancelled.Select(row => row.CustomizationId)];
    }

    public IReadOnlyList<ModelSubmeshSlot>? GetCustomizationSlots(string customization) => Find(customization)?.Slots;

    /// <summary>Sets the skin colour by its index. An unknown index is ignored, as it may come from another player.</summary>
    public void SetSkinColor(int colorIdx)
    {
        if (colorIdx >= 0 && colorIdx < Wardrobe.AvailableSkinColors.Count)
            SetSkinColor(Wardrobe.AvailableSkinColors[colorIdx]);
    }

    public void SetSkinColor(Color color) => Paint(PuppetTint.Skin, skinColor = color);

    public void SetHairColor(string? paintId)
    {
        if (FindPaint(paintId) is { } color)
            SetHairColor(color);
    }

    public void SetHairColor(Color color) => Paint(PuppetTint.Hair, hairColor = color);

    public void SetFaceVegetationColor(string? paintId)
    {
        if (FindPaint(paintId) is { } color)
            SetFaceVegetationColor(color);
    }

    public void SetFaceVegetationColor(Color color) => Paint(PuppetTint.Beard, faceVegColor = color);

    /// <summary>Hides all renderers of the figure, or shows them again, together with what it was given to hold meanwhile.</summary>
    public void SetClothesVisible(bool visible)
    {
        if (visible && hidden.Count == 0)
            return;
        if (!visible)
            hidden.Clear();
        hidden.AddRange(SceneObject.AllBelow<PuppetRenderer>(inactiveToo: true));
        hidden.AddRange(SceneObject.AllBelow<MeshRenderer>(inactiveToo: true));
        foreach (var renderer in hidden)
            if (renderer.IsAlive())
                renderer.Enabled = visible;
        if (visible)
            hidden.Clear();
    }

    /// <summary>Takes over the clothes, looks and colours of another figure.</summary>
    public void CopyFrom(PlayerClothesHelper other)
    {
        SelectCustomizations(other.currentCustomizations);
        Dress(other.currentClothes);
        SetFaceVegetationColor(other.faceVegColor);
        SetHairColor(other.hairColor);
        SetSkinColor(other.skinColor);
    }

    /// <summary>Takes on the local player's look.</summary>
    public void InitCustomizationState()
    {
        playerManager ??= SceneContext.Instance.GetBean<IPlayerManager>();
        SetSkinColor(playerManager.GetSkinColor());
        SetHairColor(playerManager.GetHairColor());
        SetFaceVegetationColor(playerManager.GetFaceVegetationColor());
        SelectCustomizations(playerManager.GetCustomizations());
    }

    /// <summary>Puts an object into a hand. False if the hand holds one already.</summary>
    public bool DressWeapon(WeaponSlot slot, SceneObject item)
    {
        if (GetWeaponPoint(slot) is not { } point || !weaponBySlot.TryAdd(slot, item))
            return false;
        item.SetParent(point, keepWorldPose: false);
        (item.Transform.LocalPosition, item.Transform.LocalRotation) = (default, Quaternion.Identity);
        return true;
    }

    public SceneObject? UndressWeapon(WeaponSlot slot)
    {
        if (!weaponBySlot.Remove(slot, out var item))
            return null;
        item.SetParent(null);
        return item;
    }

    public SceneObject? GetWeaponPoint(WeaponSlot slot) => slot == WeaponSlot.LeftHand ? LeftHand : RightHand;

    private CustomizationSubmeshInfo? Find(string customization) =>
        Wardrobe.Customizations.FirstOrDefault(row => row.CustomizationId == customization);

    private Color? FindPaint(string? paintId) => databaseManager?.FindInfo<ICustomizationItem>(paintId)?.GetColor();

    private void Paint(PuppetTint part, Color color) => puppet?.SetTint(part, color);

    private void Cover(IReadOnlyList<string> pieces, IReadOnlyList<ModelSubmeshSlot> slots, IReadOnlyList<DefaultClothes> bare)
    {
        shown.ExceptWith(bare.Where(piece => slots.Contains(piece.Slot)).Select(piece => piece.Submesh));
        Toggle(pieces, true);
    }

    private void Toggle(IReadOnlyList<string> pieces, bool active)
    {
        if (active)
            shown.UnionWith(pieces);
        else
            shown.ExceptWith(pieces);
    }

    private void Show() => puppet?.WearOnly(shown);
}
