using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Menu.GameStartUI;
using Drelan.Kesh.Mission.Customization;

namespace Drelan.Kesh.Menu.FirstCustomization;

/// <summary>A row in which one part of the look is chosen.</summary>
/// <param name="TypeText">Shows the name of the current choice.</param>
/// <param name="Colors">Parent of the colours to choose from. Null if the row has none.</param>
public sealed record CustomizeUiContainer(CustomizationSlot CustomizationSlot, Label TypeText, SceneObject? Colors);

[Singleton]
public sealed class FirstCustomizationView : BaseView, IFirstCustomizationView
{
    private const int RandomHalfInterval = 10;

    private static readonly CustomizationSlot[] slots =
        [CustomizationSlot.SkinColor, CustomizationSlot.Glasses, CustomizationSlot.Beard, CustomizationSlot.HairColor,
            CustomizationSlot.Hair];

    [Inject] private readonly IFirstCustomizationUiController controller = null!;
    [Inject] private readonly IGameStartView gameStartView = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private Action? afterAction;
    private float held;

    public InputField NameInput { get; set; } = null!;

    public TexturePicture Portrait { get; set; } = null!;

    public SceneObject? CloseButton { get; set; }

    public IReadOnlyList<CustomizeUiContainer> Rows { get; set; } = [];

    public override IUIController GetCurrentController() => controller;

    public override ViewType GetViewType() => ViewType.Content;

    public override void PostResolved()
    {
        base.PostResolved();
        localizationManager.AddListener<LanguageChangedEvent>(_ => ShowNames(), EventContextType.Scene);
    }

    public void SetMannequin(RenderTexture? texture) => (Portrait.Texture, Portrait.Enabled) = (texture, texture is not null);

    public Vector2 GetPortraitSize() => Portrait.RectTransform.ScreenRect.Size;

    public string GetUserName() => NameInput.Text;

    public void SetUserName(string name) => NameInput.Text = name;

    public void Open(Action? afterAction, bool viewClose)
    {
        Open();
        (this.afterAction, held) = (afterAction, 0);
        NameInput.MaxLength = GameStartView.MaxNameSymbols;
        controller.ChangeCustomization(CustomizationSlot.Glasses, 0);
        foreach (var row in Rows)
            LayOutColors(row);
        ShowNames();
        CloseButton?.SetActive(viewClose);
    }

    public void Change(CustomizationSlot slot, int positions)
    {
        controller.ChangeCustomization(slot, positions);
        ShowNames();
    }

    public void Randomize()
    {
        foreach (var slot in slots)
            controller.ChangeCustomization(slot, Engine.Random.Next(-RandomHalfInterval, RandomHalfInterval));
        ShowNames();
    }

    /// <param name="direction">-1, 1, or 0 to stop.</param>
    public void Rotate(float direction) => held = direction;

    public void GameStartButtonPressed()
    {
        Close();
        controller.SaveCurrentState();
        gameStartView.Open();
        afterAction?.Invoke();
    }

    public void CloseButtonClick()
    {
        Close();
        controller.ClearCurrentState();
        gameStartView.Open();
    }

    protected override void OnUpdate()
    {
        if (held != 0)
            controller.RotateMannequin(held);
    }

    private void ShowNames()
    {
        foreach (var row in Rows)
        {
            row.TypeText.Text = controller.GetCustomizationName(row.CustomizationSlot);
            for (var i = 0; i < row.Colors?.Children.Count; i++)
                row.Colors.Children[i].Find("Chosen")?.SetActive(i == controller.GetIndexCustomization(row.CustomizationSlot) - 1);
        }
    }

    private void LayOutColors(CustomizeUiContainer row)
    {
        if (row.Colors is not { Children.Count: 0 } place)
            return;
        foreach (var (index, color) in controller.GetColors(row.CustomizationSlot).Index())
        {
            var dot = new ObjectBuilder(InterfaceBuilding.Element($"{index}")).Size(52, 52)
                .Picture(new LayeredSprite(new BoxSprite(color, 26), new FrameSprite(Theme.Ink.WithAlpha(0.3f), 26)), isHit: true)
                .With<Button>(button => button.Clicked = () =>
                    Change(row.CustomizationSlot, index + 1 - controller.GetIndexCustomization(row.CustomizationSlot)))
                .Element("Chosen", ring => ring.Stretch(-6).Picture(new FrameSprite(Theme.Red, 32, 4)));
            dot.Built.SetParent(place, keepWorldPose: false);
        }
    }
}
