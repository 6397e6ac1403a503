using System.Numerics;
using Drelan.Kesh.Content.Sounds;
using Drelan.Kesh.Mission.Building;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

public sealed class BuildingSoundTests
{
    [Fact]
    public void Chests_and_workshops_are_heard_when_they_are_put_up_and_taken_down()
    {
        using var player = new SoloPlayer();
        player.PlayAlone();
        var (game, place) = (player.Game, player.Position + new Vector3(0, 0, 4));
        var buildings = game.Bean<IBuildingManager>();
        game.In(() => buildings.SetFreeBuild(true));
        Build(BuildingType.BoundaryPost, place + new Vector3(3, 0, 0));
        game.Until(buildings.PlayerChestCanBeBuilt);
        // What was there when the scene was loaded makes no sound, so the game takes a few seconds to listen.
        player.Step(150);
        // The second chest gets the record of the first one.
        foreach (var building in new[] { BuildingType.Chest, BuildingType.Bonfire, BuildingType.Chest, BuildingType.BoxCook })
        {
            Build(building, place);
            Hear(BuildingSounds.Plank, place, $"{building} is put up");
            // It falls when the floor below it is taken down.
            var piece = Find<AnchoredBuilding>().First(piece => piece.BuildingName == building);
            var below = place + new Vector3(4, 0, 0);
            game.In(() => buildings.ChangeBuildingPosition(piece.Guid, below));
            game.Step(10);
            game.In(() => buildings.RemoveBuilding(piece.SceneObject, removedByMe: true, saveToRemote: true, moved: false));
            Hear(BuildingSounds.TakenDown, below, $"{building} is taken down");
        }

        void Build(string building, Vector3 at) =>
            game.In(() => buildings.BuildOnWorldPoint(building, at, Quaternion.Identity, grounded: true, moved: false, null));

        void Hear(Sound sound, Vector3 at, string what)
        {
            game.Until(() => Find<AudioSource>().Any(source => source.Sound == sound && source.IsPlaying
                && Maths.Flat(source.Transform.Position - at).Length() < 1), 0.2, what);
            game.Until(() => !Find<AudioSource>().Any(source => source.Sound == sound && source.IsPlaying), 3, $"{what} once");
        }

        IEnumerable<T> Find<T>() where T : class => game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<T>());
    }
}
