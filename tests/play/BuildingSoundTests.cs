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
        using var player = new BuilderPlayer();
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
            var below = place + new Vector3(4, 0, 0);
            game.In(() => buildings.ChangeBuildingPosition(Piece(building).Guid, below));
            game.Step(10);
            TakeDown(building, below);
        }
        // The chest is put up again while the player is far away, as a friend may do.
        var home = player.Position;
        player.Shorten(home + new Vector3(0, 0, 100));
        Build(BuildingType.Chest, place);
        game.Step(10);
        player.Shorten(home);
        TakeDown(BuildingType.Chest, place);

        void Build(string building, Vector3 at) =>
            game.In(() => buildings.BuildOnWorldPoint(building, at, Quaternion.Identity, grounded: true, moved: false, null));

        void TakeDown(string building, Vector3 at)
        {
            game.In(() => buildings.RemoveBuilding(Piece(building).SceneObject, removedByMe: true, saveToRemote: true, moved: false));
            Hear(BuildingSounds.TakenDown, at, $"{building} is taken down");
        }

        AnchoredBuilding Piece(string building) => Find<AnchoredBuilding>().First(piece => piece.BuildingName == building);

        void Hear(Sound sound, Vector3 at, string what)
        {
            game.Until(() => Find<AudioSource>().Any(source => source.Sound == sound && source.IsPlaying
                && Maths.Flat(source.Transform.Position - at).Length() < 1), 0.2, what);
            game.Until(() => !Find<AudioSource>().Any(source => source.Sound == sound && source.IsPlaying), 3, $"{what} once");
        }

        IEnumerable<T> Find<T>() where T : class => game.Engine.Scenes.Active.Roots.SelectMany(root => root.AllBelow<T>());
    }
}
