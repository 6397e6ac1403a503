using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Clock;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tour;

/// <summary>Life at home in the running game: an open chest, a night in a bed, a tomb.</summary>
internal static class HomeTour
{
    private const int Frames = 420;

    public static IEnumerable<Stop> Stops =>
    [
        At("home-bed", new(2.3f, 1.8f, 2.4f), new(0, 0.4f, 0), place => Sleep(place, BuildingType.CampingBed, goToNav: false)),
        At("home-bed-wooden", new(2.3f, 1.8f, 2.4f), new(0, 0.5f, 0), place => Sleep(place, BuildingType.WoodenBed, goToNav: false)),
        At("home-bed-left", new(2.3f, 1.8f, 2.4f), new(0, 0.4f, 0), place => Sleep(place, BuildingType.StrawBed, goToNav: true)),
        At("home-tomb", new(2.6f, 1.8f, 3.4f), new(0, 0.5f, 0), place =>
        {
            Bean<IPlayerManager>().TeleportPlayer(place);
            Bean<IInventoryManager>().DropTomb();
            Bean<IPlayerManager>().TeleportPlayer(place + new Vector3(1.6f, 0, -1.6f));
        }),
        At("home-chest", new(5.2f, 1.7f, 2.4f), new(3, 0.3f, 0), place =>
        {
            Bean<IBuildingManager>().BuildOnWorldPoint(
                BuildingType.Chest, place + new Vector3(3, 0, 0), Quaternion.Identity, true, false, null);
            Bean<IPlayerManager>().TeleportPlayer(place + new Vector3(1.6f, 0, -1));
            Bean<IBoxManager>().BoxInteractClick();
        }),
        new("home-sleep", "MenuScene", _ => PlayAlone(place => Sleep(place, BuildingType.CampingBed, goToNav: false)), Frames),
        new("home-sleep-night", "MenuScene", _ => PlayAlone(place =>
        {
            Bean<IWeatherManager>().SkipTimeTo(23);
            Sleep(place, BuildingType.CampingBed, goToNav: false);
        }), Frames),
    ];

    /// <summary>Returns a stop without the screens over the world.</summary>
    private static Stop At(string name, Vector3 eye, Vector3 target, Action<Vector3> live) => new(name, "MenuScene",
        engine => PlayAlone(place =>
        {
            live(place);
            var camera = new SceneObject("Tour's camera");
            camera.Transform.Position = place + eye;
            camera.Transform.LookAt(place + target);
            camera.Add<Camera>(made => (made.FieldOfView, made.DrawOrder) = (50, 100));
            engine.Scenes.Active.Add(camera);
            engine.Scenes.Active.Roots.First(root => root.Name == "Screens").Get<Canvas>()!.Enabled = false;
        }), Frames);

    /// <param name="goToNav">Whether the player walks through the spirit world instead of sleeping.</param>
    public static void Sleep(Vector3 place, string bed, bool goToNav)
    {
        var buildings = Bean<IBuildingManager>();
        var id = buildings.BuildOnWorldPoint(bed, place, Quaternion.Identity, true, false, null)!;
        var controller = buildings.GetAnchoredBuildingByGuid(id)!.SceneObject.Get<BedController>()!;
        GlobalContext.Instance.After(0.5f, goToNav ? controller.GoToNav : controller.UseBed);
    }

    /// <param name="live">Called with a place on the ground near the player.</param>
    private static void PlayAlone(Action<Vector3> live)
    {
        GlobalContext.Instance.GetBean<IGameStartManager>().StartGame(GameStartType.Offline, "");
        GlobalContext.Instance.After(8, () =>
        {
            var buildings = Bean<IBuildingManager>();
            buildings.SetFreeBuild(true);
            // The world still has what earlier stops have built in it.
            buildings.RemoveAllBuilding();
            var place = Bean<IPlayerManager>().GetLocalPlayerPosition() + new Vector3(0, 0, 3);
            buildings.BuildOnWorldPoint(BuildingType.BoundaryPost, place + new Vector3(-4, 0, 2), Quaternion.Identity, true, false, null);
            GlobalContext.Instance.After(0.5f, () => live(place));
        });
    }

    private static T Bean<T>() where T : class => SceneContext.Instance.GetBean<T>();
}
