using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Content;
using Drelan.Kesh.Content.Puppets;
using Drelan.Kesh.Global.InApps;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.Mannequin;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.CommonGameUI.RewardScreen;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Customization;
using Drelan.Kesh.Mission.Gallery;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Mannequin;
using Drelan.Kesh.Mission.Pets;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.SocialAnims;
using Drelan.SelectiveStrings;
using NSubstitute;

namespace Drelan.Kesh.Tests.Screens;

public sealed class GalleryTests : IDisposable
{
    private readonly TestGame game = ScreensGame.Mission();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_chosen_look_is_worn_only_after_it_is_applied()
    {
        game.Step(3);
        var player = game.Bean<IPlayerManager>();
        player.IsCustomizationUnlocked(default!).ReturnsForAnyArgs(true);
        var (panel, view) = (game.Bean<ICustomizationUIController>(), (CustomizationView)game.Bean<ICustomizationView>());
        game.In(panel.OpenClose);
        Assert.Equal((CustomizationTab.Emotions, SocialAnimType.Hi), (panel.GetCurrentTab(), view.GetSelected()));
        game.In(() =>
        {
            panel.OnTabSelected((int)CustomizationTab.Hair);
            view.Gallery.Choose(CustomizationType.Hair6Prince);
        });
        player.DidNotReceiveWithAnyArgs().ApplyCustomization(default!);
        game.In(panel.ApplyCustomization);
        player.Received(1).ApplyCustomization(CustomizationType.Hair6Prince);
        game.In(() => panel.OnTabSelected((int)CustomizationTab.Eyebrows));
        Assert.Null(view.GetSelected());
        game.In(panel.OpenClose);
        Assert.False(view.IsActive());
    }

    [Theory]
    [InlineData(CustomizationTab.Hair, ModelSubmeshSlot.Hair, PuppetTint.Hair)]
    [InlineData(CustomizationTab.MustacheBeard, ModelSubmeshSlot.FaceVegetation, PuppetTint.Beard)]
    public void Pictures_of_looks_show_the_top_of_all_hair_and_the_tips_of_all_beards(
        CustomizationTab tab, ModelSubmeshSlot slot, PuppetTint tint)
    {
        game.Step(3);
        var gallery = ((CustomizationView)game.Bean<ICustomizationView>()).Gallery;
        game.Bean<IInventoryManager>().GetEquippedItemNames().Returns([]);
        game.Bean<IPlayerManager>().GetCustomizations().Returns([]);
        game.In(game.Bean<ICustomizationUIController>().OpenClose);
        game.In(() => game.Bean<ICustomizationUIController>().OnTabSelected((int)tab));
        foreach (var look in game.Bean<IDatabaseManager>().GetAllInfoByType<ICustomizationItem>()
            .Where(look => look.GetSlot() == slot && !look.IsPaint()))
        {
            game.In(() => gallery.Choose(look.GetName()));
            game.Step();
            var model = (PlayerMannequin)gallery.Turning.Model!;
            var figure = model.SceneObject.GetBelow<Puppet>()!;
            var heights = figure.Kind!.Mesh(figure.Pieces).Vertices.Where(corner => corner.Group == (byte)tint)
                .Select(corner => model.MannequinCamera!.WorldToViewport(model.MannequinTransform!.ToWorld(corner.Position)).Y).ToArray();
            if (heights.Length > 0)
                Assert.True(tint == PuppetTint.Hair ? heights.Max() < 1 : heights.Min() > 0, look.GetName());
        }
    }

    [Fact]
    public void The_figure_in_the_bag_fits_its_picture_with_antlers_on_its_helmet()
    {
        game.Step(3);
        game.Bean<IPlayerManager>().GetCustomizations().Returns([]);
        var figure = game.In(() => game.Bean<IMannequinManager>().CreateMannequin(default, new(170, 440), CameraPointType.Main, out _));
        foreach (var corner in People.Player.Mesh(["DeerHelmet", "BareFeet"]).Vertices)
            Assert.InRange(game.In(() => figure.MannequinCamera!.WorldToViewport(corner.Position)).Y, 0.01f, 0.99f);
    }

    [Fact]
    public void Empty_categories_of_looks_are_not_offered()
    {
        game.Step(3);
        var (panel, view) = (game.Bean<ICustomizationUIController>(), (CustomizationView)game.Bean<ICustomizationView>());
        game.Bean<IInventoryManager>().GetEquippedItemNames().Returns([]);
        game.Bean<IPlayerManager>().GetCustomizations().Returns([]);
        game.In(panel.OpenClose);
        Assert.False(view.Gallery.Kinds[(int)CustomizationTab.Eyebrows].SceneObject.Active);
        game.In(() => panel.OnTabSelected((int)CustomizationTab.Hair));
        game.Step(3);
        game.Engine.Module<InputDevices>().Script.Tap(Key.Tab);
        game.Step(3);
        Assert.Equal(CustomizationTab.HairColor, panel.GetCurrentTab());
    }

    [Fact]
    public void Tab_leads_through_all_kinds_of_looks_in_the_shop_to_the_lost_tombs_and_back()
    {
        const InAppStoreTab Looks = InAppStoreTab.Customization;
        game.Step(3);
        game.Bean<IInventoryManager>().GetEquippedItemNames().Returns([]);
        game.Bean<IPlayerManager>().GetCustomizations().Returns([]);
        game.Bean<IBoxManager>().GetMyTombsWithPrices().Returns([]);
        var shop = game.Bean<IInAppStoreUIController>();
        game.In(shop.OpenStore);
        Assert.Equal([Looks, Looks, InAppStoreTab.Graves, Looks, Looks, Looks, InAppStoreTab.Graves], Enumerable.Range(0, 7).Select(_ =>
        {
            game.Engine.Module<InputDevices>().Script.Tap(Key.Tab);
            game.Step(3);
            return shop.GetCurrentTab();
        }));
    }

    [Fact]
    public void The_beard_colour_of_a_new_player_is_selected_although_his_record_names_a_hair_paint()
    {
        game.Step(3);
        game.Bean<IPlayerManager>().GetFaceVegetationColor().Returns(CustomizationType.Paint4);
        game.In(game.Bean<ICustomizationUIController>().OpenClose);
        game.In(() => game.Bean<ICustomizationUIController>().OnTabSelected((int)CustomizationTab.BeardColor));
        Assert.Equal(CustomizationType.FacePaint4, game.Bean<ICustomizationView>().GetSelected());
    }

    [Theory]
    [InlineData(IAPProductType.Customization_Emotion, "EMOTE BOUGHT")]
    [InlineData(IAPProductType.Customization_Hair, "SHOP BOUGHT")]
    public void The_reward_screen_mentions_the_mirror_for_looks_but_not_for_emotes(IAPProductType kind, string words)
    {
        game.Step(3);
        var product = game.Bean<IDatabaseManager>().GetAllInfoByType<IAPProduct>().First(product => product.ProductType == kind);
        game.In(() => game.Bean<IRewardScreenUIController>().ShowRewardsFromProduct(product));
        game.Bean<ILocalizationManager>().Received().Translate(words);
    }

    [Fact]
    public void Emotes_and_the_buttons_that_turn_the_figure_have_the_same_order_in_all_languages()
    {
        game.Step(3);
        game.In(() => game.Engine.Module<UserInterface>().Fonts.Language = "ur");
        var view = (CustomizationView)game.Bean<ICustomizationView>();
        game.In(game.Bean<ICustomizationUIController>().OpenClose);
        IEnumerable<Component>[] rows = [view.EmotionAssignSlots, [view.Gallery.Turns.Left, view.Gallery.Turns.Right]];
        foreach (var places in rows.Select(row => row.Select(part => part.Transform.Position.X).ToArray()))
            Assert.Equal(places.Order(), places);
    }

    [Fact]
    public void A_look_in_the_shop_is_first_bought_and_then_worn()
    {
        game.Step(3);
        var (shop, player) = ((InAppStoreView)game.Bean<IInAppStoreView>(), game.Bean<IPlayerManager>());
        game.Bean<IInventoryManager>().GetEquippedItemNames().Returns([]);
        game.Bean<ILocalizationManager>().Translate(Arg.Any<string>()).Returns(call => call.Arg<string>());
        var looks = game.Bean<IDatabaseManager>().GetAllInfoByType<IAPProduct>().ConvertAll(product => product.GetRewardID());
        foreach (var (gems, isOwned, isWorn, canBuy, canWear, note) in new[]
        {
            (0, false, false, false, false, "SHOP HOW GEMS"), (100, false, false, true, false, ""),
            (100, true, false, false, true, "EMOTE OWNED"), (100, true, true, false, false, "EMOTE OWNED"),
        })
        {
            game.Bean<ICurrenciesManager>().GetCurrencyAmount(CurrencyType.Gems).Returns(gems);
            player.IsCustomizationUnlocked(default!).ReturnsForAnyArgs(isOwned);
            player.GetCustomizations().Returns(isWorn ? looks : []);
            game.In(() => shop.OpenOnTab(InAppStoreTab.Customization));
            Assert.Equal((canBuy, canWear, note),
                (CanPress(shop.Customization.BuyButton), CanPress(shop.Customization.EquipButton), shop.Customization.Note.Text));
        }

        static bool CanPress(Button button) => button.SceneObject.ActiveSelf && button.Interactable;
    }

    /// <summary>Tab leads to a look, the first press shows it with its price, and the second one buys it.</summary>
    [Theory]
    [InlineData(5, 0)]
    [InlineData(30, 1)]
    public void Enter_pressed_twice_quickly_on_a_look_in_the_shop_does_not_buy_it(int framesBetween, int bought)
    {
        game.Step(3);
        var (shop, hand) = ((InAppStoreView)game.Bean<IInAppStoreView>(), game.Engine.Module<InputDevices>().Script);
        game.Bean<IInventoryManager>().GetEquippedItemNames().Returns([]);
        game.Bean<IPlayerManager>().GetCustomizations().Returns([]);
        game.Bean<ICurrenciesManager>().GetCurrencyAmount(CurrencyType.Gems).Returns(100);
        game.In(() => shop.OpenOnTab(InAppStoreTab.Customization));
        hand.Press(Key.LeftShift);
        game.Until(() =>
        {
            hand.Tap(Key.Tab);
            game.Step(2);
            return game.Engine.Module<UserInterface>().KeyStop?.SceneObject.Get<GalleryCell>() is { Tile.IsChosen: false };
        });
        for (var presses = 0; presses < 2; presses++)
        {
            hand.Tap(Key.Enter);
            game.Step(framesBetween);
        }
        game.Bean<ICurrenciesManager>().ReceivedWithAnyArgs(bought).WithdrawCurrency(default, default);
    }

    [Fact]
    public void A_chosen_pet_leaps_for_joy_and_comes_when_the_choice_is_applied()
    {
        game.Step(3);
        var view = (PetsPanelView)game.Bean<IPetsPanelView>();
        game.In(view.Open);
        Assert.Equal(PetType.Dog1, view.Gallery.Chosen?.Id);
        game.In(() => view.SelectPet(PetType.Cat2));
        game.Step(10);
        Assert.Equal("Joy", ((PetMannequin)view.Gallery.Turning.Model!).MannequinAnimator!.CurrentState().Name);
        game.In(view.ApplyPet);
        Assert.False(view.IsActive());
        game.Bean<IPetsManager>().Received(1).SpawnPet(PetType.Cat2, true);
    }
}

public sealed class EmoteTests
{
    [Theory]
    [InlineData(SocialAnimType.Laugh, 1, "Hi Laugh No PointFinger")]
    [InlineData(SocialAnimType.No, 0, "No Yes Hi PointFinger")]
    [InlineData(SocialAnimType.Hi, 0, "Hi Yes No PointFinger")]
    [InlineData(SocialAnimType.Laugh, 4, "Hi Yes No PointFinger")]
    [InlineData("PlayerEmotions/Nobody", 1, "Hi Yes No PointFinger")]
    [InlineData(SocialAnimType.Dance1, 1, "Hi Yes No PointFinger")]
    public void An_assigned_emote_moves_to_its_new_slot(string emote, int place, string places)
    {
        using var game = TestGame.WithBeans(beans => beans
            .With<DatabaseManager>(index => index.Databases = ContentDatabases.All).With<MemoryPreferences>().With<SocialAnimsManager>());
        game.In(() => game.Bean<ISocialAnimsManager>().AssignSocialAnim(emote, place));
        var state = game.Bean<IPreferenceManager>().LoadValue(SocialAnimsManager.SocialAnimsStatePreferenceKey, new SocialAnimsState());
        Assert.Equal(places, string.Join(' ', state.SelectedSocialAnims!.Select(tag => tag.Split('/')[1])));
        Assert.Null(game.In(() => game.Bean<ISocialAnimsManager>().GetSelectedAnim(4)));
    }
}
