/*
 * Names the steps of the tutorial as constants, nearly all under Tutorial/. Their order in the
 * class has no effect at run time, so the sequence of the steps must come from elsewhere. Many
 * strings equal those in TutorialUIElementName, so a string alone doesn't tell whether a step or a
 * screen element is meant.
 */
namespace Drelan.SelectiveStrings;

/// <summary>Content tags of the steps of the tutorial.</summary>
public static class TutorialStepName
{
    /// <summary>
    /// Has no path, unlike ScenarioElementName.None, which is ScenarioElement/None. The two strings
    /// are not equal.
    /// </summary>
    public const string None = "None";
    public const string Movement = "Tutorial/Movement";
    public const string CameraRotate = "Tutorial/CameraRotate";
    public const string TakeTrashResources = "Tutorial/TakeTrashResources";
    public const string OpenCraft = "Tutorial/OpenCraft";
    public const string ChangeCraftedItem = "Tutorial/ChangeCraftedItem";
    public const string CraftItem = "Tutorial/CraftItem";
    public const string CloseCraft = "Tutorial/CloseCraft";
    public const string OpenInventory = "Tutorial/OpenInventory";
    public const string SelectItem = "Tutorial/SelectItem";
    public const string ApplyItem = "Tutorial/ApplyItem";
    public const string CloseInventory = "Tutorial/CloseInventory";
    public const string SpawnEnemy = "Tutorial/SpawnEnemy";
    /// <summary>
    /// Equal to the screen element's tag Tutorial/Fight, but not to the condition
    /// ScenarioElement/Fight.
    /// </summary>
    public const string Fight = "Tutorial/Fight";
    public const string KillEnemy = "Tutorial/KillEnemy";
    public const string GetLoot = "Tutorial/GetLoot";
    public const string CollectResources = "Tutorial/CollectResources";
    public const string OpenBuilding = "Tutorial/OpenBuilding";
    public const string ChangeHicking = "Tutorial/ChangeHicking";
    /// <summary>
    /// The screen element is called Tutorial/ApplyBuild, without Click, so this step's tag doesn't
    /// find it.
    /// </summary>
    public const string ApplyBuildClick = "Tutorial/ApplyBuildClick";
    public const string ChangeBoundaryPost = "Tutorial/ChangeBoundaryPost";
    public const string ChangeCouch = "Tutorial/ChangeCouch";
    public const string ClickToBuild = "Tutorial/ClickToBuild";
    public const string BuildBoundaryPost = "Tutorial/BuildBoundaryPost";
    public const string ChangeFurniture = "Tutorial/ChangeFurniture";
    public const string BuildBed = "Tutorial/BuildBed";
    public const string GoToBed = "Tutorial/GoToBed";
    /// <summary>
    /// Differs from TeleportToYav in a single letter, so check which of the two is meant when
    /// editing.
    /// </summary>
    public const string TeleportToNav = "Tutorial/TeleportToNav";
    public const string GoToVeles = "Tutorial/GoToVeles";
    public const string OpenDialog = "Tutorial/OpenDialog";
    public const string CloseDialog = "Tutorial/CloseDialog";
    public const string TeleportToYav = "Tutorial/TeleportToYav";
    public const string ChangeMenu = "Tutorial/ChangeMenu";
    public const string OpenPhone = "Tutorial/OpenPhone";
    public const string OpenTasks = "Tutorial/OpenTasks";
    public const string ChangeBuildingTask = "Tutorial/ChangeBuildingTask";
    /// <summary>
    /// This tag and the next two end in Task, while the screen elements are StartTracking,
    /// ViewCollect and CloseTracking. Passing a step's tag where an element's is expected compiles,
    /// as both are strings, but matches nothing in that class.
    /// </summary>
    public const string StartTrackingTask = "Tutorial/StartTrackingTask";
    public const string ViewCollectForTask = "Tutorial/ViewCollectForTask";
    public const string CloseTrackingTask = "Tutorial/CloseTrackingTask";
    public const string EndTutorial = "Tutorial/EndTutorial";
}
