/*
 * Names the places on the screen that the tutorial can point at, as constants that are mostly
 * under Tutorial/. Some strings are the same as a step's in TutorialStepName and others have no
 * step of that name, so the two classes can't replace each other. Changing a shared string in one
 * class leaves the other as it was.
 */
namespace Drelan.SelectiveStrings;

/// <summary>Content tags of the screen elements that the tutorial points at.</summary>
public static class TutorialUIElementName
{
    /// <summary>
    /// The same string as TutorialStepName.None, so comparing the two gives true.
    /// </summary>
    public const string None = "None";
    /// <summary>
    /// The only tag here under Menu/, so a test for the prefix Tutorial/ leaves it out.
    /// </summary>
    public const string Continue = "Menu/Continue";
    public const string Movement = "Tutorial/Movement";
    public const string CameraRotate = "Tutorial/CameraRotate";
    public const string GoToTrashResources = "Tutorial/GoToTrashResources";
    public const string TakeTrashResources = "Tutorial/TakeTrashResources";
    public const string OpenCraft = "Tutorial/OpenCraft";
    public const string ChangeCraftedItem = "Tutorial/ChangeCraftedItem";
    public const string CraftItem = "Tutorial/CraftItem";
    public const string CloseCraft = "Tutorial/CloseCraft";
    public const string OpenInventory = "Tutorial/OpenInventory";
    public const string SelectItem = "Tutorial/SelectItem";
    public const string ApplyItem = "Tutorial/ApplyItem";
    public const string CloseInventory = "Tutorial/CloseInventory";
    public const string OpenBuilding = "Tutorial/OpenBuilding";
    public const string ChangeHicking = "Tutorial/ChangeHicking";
    public const string ChangeFurniture = "Tutorial/ChangeFurniture";
    /// <summary>
    /// One element serves for whatever is built, while the steps name the object, as in
    /// BuildBoundaryPost and BuildBed.
    /// </summary>
    public const string BuildItem = "Tutorial/BuildItem";
    public const string ApplyBuild = "Tutorial/ApplyBuild";
    public const string Spawn = "Tutorial/Spawn";
    public const string GetLoot = "Tutorial/GetLoot";
    public const string WakeUp = "Tutorial/WakeUp";
    public const string OpenMenu = "Tutorial/OpenMenu";
    public const string OpenPhone = "Tutorial/OpenPhone";
    public const string OpenTasks = "Tutorial/OpenTasks";
    /// <summary>
    /// The step is Tutorial/ChangeBuildingTask, so the two strings differ.
    /// </summary>
    public const string ChangeTask = "Tutorial/ChangeTask";
    public const string StartTracking = "Tutorial/StartTracking";
    public const string ViewCollect = "Tutorial/ViewCollect";
    public const string CloseTracking = "Tutorial/CloseTracking";
    public const string Fight = "Tutorial/Fight";
    /// <summary>
    /// From here to the end no tag has a step of the same name in TutorialStepName.
    /// </summary>
    public const string OpenWeaponSelector = "Tutorial/OpenWeaponSelector";
    public const string Shoot = "Tutorial/Shoot";
    public const string Reload = "Tutorial/Reload";
    public const string ShopButton = "Tutorial/ShopButton";
    public const string KickAttack = "Tutorial/KickAttack";
    public const string Map = "Tutorial/Map";
    /// <summary>
    /// A tag separate from Tutorial/Map, and not below it in the path.
    /// </summary>
    public const string HighlightedMap = "Tutorial/HighlightedMap";
    public const string SelectAllRegionButton = "Tutorial/SelectAllRegionButton";
    public const string SelectRegion = "Tutorial/SelectRegion";
    public const string ShowRegion = "Tutorial/ShowRegion";
    public const string GetSurvivalReward = "Tutorial/GetSurvivalReward";
    public const string DefaultPointer = "Tutorial/DefaultPointer";
}
