/*
 * Lets the player choose a first look on a figure that is rendered into a picture for the view.
 * PostResolved takes the figure from the pool once, and OnOpen puts it and the choices back to the
 * defaults each time. ChangeCustomization then moves a choice, records it in state and dresses the
 * figure to match. SaveCurrentState stores the result and passes on a changed nickname. The figure
 * is kept between openings and goes back to the pool in OnDestroyed.
 */
using System.Globalization;
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Menu.GameStartUI;
using Drelan.Kesh.Mission.Customization;
using Drelan.Kesh.Mission.Mannequin;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Menu.FirstCustomization;

[Singleton]
[PostResolveDependency(typeof(IPoolManager), typeof(IDatabaseManager), typeof(IInputManager))]
public sealed class FirstCustomizationUiController : BaseUIController, IFirstCustomizationUiController
{
    /// <summary>Saves whether the player has chosen his look.</summary>
    public const string ChosenKey = "FirstStartCustomization";

    /// <summary>Turning speed of the figure, in degrees a second.</summary>
    private const float RotateSpeed = 120;

    /// <summary>The place of the figure, far from the scenery of the menu.</summary>
    private static readonly Vector3 stage = new(0, -1000, 0);

    [Inject] private readonly IFirstCustomizationView view = null!;
    [Inject] private readonly IGameStartUIController gameStartUIController = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly IPoolManager poolManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IInputManager inputManager = null!;

    /// <summary>
    /// Holds the position chosen in each slot, while state holds what is saved.
    /// </summary>
    private readonly LookChoices choices = new();
    /// <summary>
    /// Null until the screen first opens; ChangeCustomization does nothing until then.
    /// </summary>
    private CustomizationState? state;
    private PlayerMannequin? mannequin;
    private MannequinTurning? turning;
    /// <summary>
    /// Owned here: disposed when the size changes and when the controller is destroyed.
    /// </summary>
    private RenderTexture? picture;
    /// <summary>
    /// The name at the start, with which SaveCurrentState compares the entered one.
    /// </summary>
    private string startNickname = "";

    public PlayerMannequin MannequinTemplate { get; set; } = null!;

    /// <summary>
    /// Use it only where mannequin is known not to be null.
    /// </summary>
    private PlayerClothesHelper Dresser => mannequin!.ClothesHelper;

    public void PostResolved()
    {
        choices.Offer(databaseManager.GetAllInfoByType<ICustomizationItem>());
        startNickname = Engine.Rooms.LocalPlayer.Nickname;
        // A generated name isn't worth keeping, so the player sees an empty line.
        view.SetUserName(IsMadeUp(startNickname) ? "" : startNickname);
        mannequin = poolManager.GetFromPool(MannequinTemplate);
        turning = new(mannequin, inputManager, Engine.Clock);
        mannequin.Transform.Position = stage;
        mannequin.Init();
        Dresser.ResetCustomization(equipDefault: true);
        // The figure can't be turned until OnOpen releases it.
        mannequin.BlockRotation = true;
        mannequin.SetCameraPoint(CameraPointType.Head);
        // Skin colours aren't items of the database, so their number comes from the figure's
        // wardrobe.
        choices.SkinColors = Dresser.Wardrobe.AvailableSkinColors.Count;
    }

    public override void OnOpen()
    {
        base.OnOpen();
        state = new();
        choices[CustomizationSlot.SkinColor] = state.SkinColor = 0;
        choices.Choose(CustomizationSlot.Glasses, CustomizationType.NoGlasses);
        choices.Choose(CustomizationSlot.Beard, CustomizationType.FaceHairDefault);
        choices.Choose(CustomizationSlot.Hair, CustomizationType.Hair1);
        choices.Choose(CustomizationSlot.HairColor, CustomizationType.Paint1);
        if (mannequin is null)
            return;
        FitPicture();
        mannequin.SetCameraStatus(true);
        Dresser.Undress();
        Dresser.ResetCustomization(equipDefault: true);
        mannequin.ResetRotation();
        mannequin.BlockRotation = false;
        // A step of 0 keeps the choice but sends it down the usual path, which fills state and
        // dresses the figure. Glasses aren't among these slots, so state gets an entry for them
        // only once the player changes them.
        foreach (var slot in (CustomizationSlot[])[
            CustomizationSlot.SkinColor, CustomizationSlot.Hair, CustomizationSlot.Beard, CustomizationSlot.HairColor,
        ])
            ChangeCustomization(slot, 0);
    }

    public override void OnClose()
    {
        base.OnClose();
        if (mannequin is null)
            return;
        mannequin.BlockRotation = true;
        // The camera needn't render while nobody sees the picture.
        mannequin.SetCameraStatus(false);
    }

    public void SaveCurrentState()
    {
        preferenceManager.SaveValue(ChosenLook.FirstStartPlayerStateKey, state);
        preferenceManager.SaveValue(ChosenKey, true);
        var name = view.GetUserName();
        if (name != startNickname)
            gameStartUIController.PlayerNicknameChanged(name);
    }

    /// <summary>
    /// Saves the current look but neither sets ChosenKey nor passes on the nickname.
    /// </summary>
    public void ClearCurrentState() => preferenceManager.SaveValue(ChosenLook.FirstStartPlayerStateKey, state);

    /// <summary>
    /// Submesh slots can't be changed on this screen.
    /// </summary>
    public void ChangeCustomization(ModelSubmeshSlot slot, int positions) { }

    public void ChangeCustomization(CustomizationSlot slot, int positions)
    {
        // Move changes the position itself. If it returns false, state and the figure stay as they
        // are.
        if (mannequin is null || state is null || !choices.Move(slot, positions))
            return;
        switch (slot)
        {
            case CustomizationSlot.SkinColor:
                // The skin is saved as a position in the wardrobe's list, the other choices as
                // item names.
                Dresser.SetSkinColor(state.SkinColor = choices[slot]);
                break;
            case CustomizationSlot.HairColor:
                // Hair and beard always have the same colour.
                state.HairColor = state.FaceVegetationColor = choices.Chosen(slot)!.GetName();
                Dresser.SetHairColor(state.HairColor);
                Dresser.SetFaceVegetationColor(state.HairColor);
                break;
            case CustomizationSlot.Hair or CustomizationSlot.Beard or CustomizationSlot.Glasses:
                // The item's own slot is the key, so a new choice replaces the earlier one in that
                // slot.
                var item = choices.Chosen(slot)!;
                (state.Customizations ??= [])[item.GetSlot()] = item.GetName();
                Dresser.ToggleCustomization(item.GetName());
                break;
        }
    }

    /// <summary>
    /// Counts from 1 for display.
    /// </summary>
    public int GetIndexCustomization(CustomizationSlot slot) => choices[slot] + 1;

    /// <summary>
    /// Unscaled time keeps the figure turning even if the game's clock is slowed or stopped. With a
    /// multiplier of 1, a frame of 0.02 seconds turns it by 2.4 degrees.
    /// </summary>
    public void RotateMannequin(float multiplier) => mannequin?.RotateMannequin(Engine.Clock.UnscaledDelta * RotateSpeed * multiplier);

    public string GetCustomizationName(CustomizationSlot slot)
    {
        // Skin colours have no titles, so they are numbered: position 2 gives the translated word
        // and 3.
        if (slot == CustomizationSlot.SkinColor)
            return string.Create(CultureInfo.InvariantCulture, $"{localizationManager.Translate("SKIN")} {choices[slot] + 1}");
        return choices.Chosen(slot) is { } item ? localizationManager.Translate(item.GetTitle()) : "";
    }

    /// <summary>
    /// Items that aren't paint are left out, so a slot without paint gives an empty list.
    /// </summary>
    public IReadOnlyList<Color> GetColors(CustomizationSlot slot) => slot == CustomizationSlot.SkinColor
        ? mannequin?.ClothesHelper.Wardrobe.AvailableSkinColors ?? []
        : [.. choices.Of(slot).Where(item => item.IsPaint()).Select(item => item.GetColor())];

    protected override void OnUpdate()
    {
        if (!IsOpened)
            return;
        // Checked in each frame, but a new picture is made only if the size has changed.
        FitPicture();
        RotateMannequin(turning?.Advance() ?? 0);
    }

    protected override void OnDestroyed()
    {
        // Turning works on the figure, so it ends before the figure goes back to the pool.
        turning?.Dispose();
        picture?.Dispose();
        if (mannequin.IsAlive())
            poolManager.ReturnToPool(mannequin);
    }

    /// <summary>
    /// True for "Player123", false for "Player" and "PlayerOne", since a whole number has to follow
    /// the word.
    /// </summary>
    private static bool IsMadeUp(string name) =>
        name.StartsWith("Player", StringComparison.Ordinal)
            && int.TryParse(name.AsSpan("Player".Length), CultureInfo.InvariantCulture, out _);

    /// <summary>Gives the figure a picture of the size that it has on the screen, which changes with the window.</summary>
    private void FitPicture()
    {
        // Fractions are cut off, so a change from 300.2 to 300.7 makes no new picture.
        var (width, height) = ((int)view.GetPortraitSize().X, (int)view.GetPortraitSize().Y);
        if (mannequin is null || (picture is not null && (picture.Width, picture.Height) == (width, height)))
            return;
        picture?.Dispose();
        picture = DrelanUtils.CreateRenderTexture(width, height);
        // Camera and view must both get the new picture, as the old one has just been disposed.
        mannequin.MannequinCamera!.Target = picture;
        view.SetMannequin(picture);
    }
}
