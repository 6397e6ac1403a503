using System.Numerics;
using Drelan.Kesh.Common;
using Drelan.Kesh.Common.Input;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Terrain;
using Drelan.Kesh.Tests.Engine.Physics;

namespace Drelan.Kesh.Tests.Player;

public sealed class CameraTests
{
    [Theory]
    [InlineData(0.6f, 0, 0)]
    [InlineData(2.5f, 0.04f, 0.05f)]
    [InlineData(40, 0.04f, 0.05f)]
    public void Names_have_the_same_size_on_the_screen_except_right_at_the_camera(float distance, float least, float most)
    {
        using var game = new PlayerGame().Land();
        var tag = game.Game.Put("name", default, o => o.With<WorldText>().With<NameTag>());
        game.Game.In(() => tag.Transform.Position = game.Game.Bean<ICameraManager>().GetGameCameraPosition() + new Vector3(0, 0, distance));
        game.Game.Step(2);
        Assert.InRange(tag.Get<WorldText>()!.Height / distance, least, most);
    }

    [Fact]
    public void The_name_of_a_friend_in_the_middle_of_the_screen_is_right_over_his_head()
    {
        using var game = new PlayerGame().Land();
        game.Game.Put("hidden name", default, o => o.With<WorldText>(text => text.Enabled = false).With<NameTag>());
        var tag = game.Game.Put("name", default, o => o.With<WorldText>(text => text.Text = "Mila").With<NameTag>());
        game.Game.In(() => tag.Transform.Position = game.Game.Bean<ICameraManager>().GetGameCameraTransform().ToWorld(new(0, -0.1f, 10)));
        game.Game.Step(20);
        var name = tag.Get<WorldText>()!;
        Assert.Equal(name.Height / 2, name.Offset.Y, 0.001f);
    }

    /// <summary>The friends stand 10 metres in front of the camera.</summary>
    /// <param name="apart">Distance between them, in metres.</param>
    [Theory]
    [InlineData("Mila", 0.8f, false)]
    [InlineData("小明小明", 0.8f, true)]
    [InlineData("小明小明", 1.4f, false)]
    public void The_name_of_a_friend_rises_only_if_it_would_cover_another_one(string name, float apart, bool rises)
    {
        using var game = new PlayerGame().Land();
        var names = new[] { 0, apart }.Select(x =>
        {
            var tag = game.Game.Put("name", default, o => o.With<WorldText>(text => text.Text = name).With<NameTag>());
            game.Game.In(() => tag.Transform.Position = game.Game.Bean<ICameraManager>().GetGameCameraTransform().ToWorld(new(x, 1, 10)));
            return tag.Get<WorldText>()!;
        }).ToArray();
        game.Game.Step(20);
        Assert.Equal(rises, names[1].Offset.Y > names[0].Offset.Y + 0.1f);
    }

    [Fact]
    public void The_simple_probe_reports_what_is_in_the_way_of_the_camera()
    {
        using var game = TestGame.WithBeans(o => o.With<SimpleCameraDummy>());
        var probe = game.Bean<SimpleCameraDummy>();
        var wall = game.Put("wall", new(0, 0, 10), o => o.With<BoxCollider>());
        game.In(() => probe.ChangeSize(0.3f, 0.4f));
        Assert.True(IsClearAt(8.5f));
        Assert.False(IsClearAt(9));
        game.In(() => wall.DestroyNow());
        Assert.True(IsClearAt(9));

        bool IsClearAt(float z)
        {
            game.In(() => probe.SetPosture(new(new(0, 0, z), Quaternion.Identity)));
            game.Step(3);
            return probe.PostureIsClear(default, out _);
        }
    }

    [Fact]
    public void An_automatic_turn_reaches_its_goal_in_time_from_a_look_at_the_ground_at_the_lowest_sensitivity()
    {
        using var game = new PlayerGame().Land();
        var camera = game.Game.Bean<ICameraManager>();
        game.Press(InputType.Vertical, 0.4f);
        game.Game.Step(60);
        game.Press(InputType.Vertical, 0);
        var goal = game.Game.In(() =>
        {
            camera.SetCameraSensitivity(CameraManager.MinCameraSensitivityValue);
            var behind = -Maths.Normal(Maths.Flat(camera.GetGameCameraForward()));
            var point = camera.GetGameCameraPosition() + 30 * behind;
            camera.SetTargetRotation(point, rotationTime: 3, lockCamera: false);
            return point;
        });
        game.Game.Step(160);
        Assert.True(game.Game.In(() => camera.IsInCameraFrustrum(goal)));
    }

    [Theory]
    [InlineData(float.NaN)]
    [InlineData(float.PositiveInfinity)]
    public void Look_input_that_is_no_number_is_ignored(float broken)
    {
        using var game = new PlayerGame().Land();
        var before = Forward();
        game.Press(InputType.Horizontal, broken);
        game.Press(InputType.Vertical, broken);
        game.Game.Step(10);
        Assert.Equal(before, Forward());
        game.Press(InputType.Horizontal, 0.5f);
        game.Game.Step(10);
        Assert.True(Vector3.Distance(before, Forward()) > 0.1f, "The camera can't be turned any more.");

        Vector3 Forward() => game.Game.In(() => game.Game.Bean<ICameraManager>().GetGameCameraForward());
    }

    /// <summary>The camera must follow the avatar while he runs, turns and looks round, whatever the frame rate.</summary>
    [Theory]
    [InlineData(30)]
    [InlineData(72)]
    [InlineData(240)]
    public void The_camera_follows_the_drawn_avatar_smoothly(int frameRate)
    {
        using var game = new PlayerGame().Land();
        game.Press(InputType.VerticalMove);
        Run(0.7f);
        Record(2);
        game.Press(InputType.HorizontalMove);
        Record(3);
        game.Press(InputType.Horizontal, 0.3f);
        Run(0.1f);
        Record(1);
        game.Press(InputType.Horizontal, 0);
        Run(0.1f);
        Record(2);
        game.Press(InputType.HorizontalMove, 0);
        game.Press(InputType.VerticalMove, 0);
        Record(2);

        void Run(float seconds) => game.Game.Step((int)(seconds * frameRate), 1.0 / frameRate);

        void Record(float seconds)
        {
            var (before, speed) = (Offset(), float.NaN);
            for (var frame = 0; frame < seconds * frameRate; frame++)
            {
                Run(1.01f / frameRate);
                var now = Offset();
                var faster = (now - before).Length() * frameRate - speed;
                Assert.False(
                    MathF.Abs(faster * frameRate) > 6, $"The camera's speed jumps by {faster} m/s in frame {frame} of {seconds} s.");
                (before, speed) = (now, (now - before).Length() * frameRate);
            }
        }

        Vector3 Offset() =>
            game.Game.In(() => game.Game.Bean<ICameraManager>().GetGameCameraPosition() - game.Player.GetRigidbody().ShownPosition);
    }

    [Fact]
    public void The_camera_moves_aside_in_a_fight_so_that_the_player_does_not_hide_his_enemy()
    {
        using var game = new PlayerGame().Land();
        game.Press(InputType.Attack);
        game.Press(InputType.Attack, 0);
        game.Game.Until(() => PastHim() > 0.3f, 2, "The camera moves to the side");
        game.Game.Until(() => PastHim() < 0.25f, 12, "The camera returns behind the player");

        // Returns the distance in metres between the player's middle and the line from the camera to a fox at his feet.
        float PastHim() => game.Game.In(() =>
        {
            var camera = game.Game.Bean<ICameraManager>();
            var (eye, him) = (Maths.Flat(camera.GetGameCameraPosition()), Maths.Flat(game.Player.Transform.Position));
            var look = Maths.Normal(him + 1.1f * Maths.Normal(Maths.Flat(camera.GetGameCameraForward())) - eye);
            return Vector3.Cross(look, him - eye).Length();
        });
    }

    [Fact]
    public void The_camera_stays_above_the_grass_while_the_player_runs_downhill()
    {
        using var game = new PlayerGame().Land();
        var (camera, land) = (game.Game.Bean<ICameraManager>(), game.Game.Bean<ITerrainManager>());
        game.Game.In(() => game.Manager.TeleportPlayer(new(StoryPlaces.VelesHill.X, 30, StoryPlaces.VelesHill.Y - 12)));
        game.Game.Step(60);
        game.Game.In(() =>
        {
            game.Player.Transform.Rotation = Maths.Look(-Vector3.UnitZ);
            camera.ResetCameraToDefaultPosition();
        });
        game.Press(InputType.VerticalMove);
        game.Game.Step(30);
        var (top, lowest) = (game.Position.Y, float.MaxValue);
        for (var frame = 0; frame < 90; frame++)
        {
            game.Game.Step(1);
            var (above, head) = game.Game.In(() =>
            {
                var eye = camera.GetGameCameraPosition();
                land.TryGetPointOnTerrain(eye, out var ground);
                return (eye.Y - ground.Y, camera.WorldToViewportPoint(game.Player.Transform.Position + Vector3.UnitY * 1.7f));
            });
            lowest = Math.Min(lowest, above);
            Assert.True(head is { X: > 0.1f and < 0.9f, Y: > 0.1f and < 0.9f }, $"The player's head is at {head} on the screen.");
        }
        Assert.True(top - game.Position.Y > 3, "The player has not run downhill.");
        Assert.True(lowest > 0.45f, $"The camera was only {lowest} m above the ground.");
    }

    /// <summary>Through an open door, the camera would show the outside of the hut instead of what is being built inside.</summary>
    [Fact]
    public void The_camera_stays_in_a_hut_with_an_open_door_and_glides_through_it_with_the_player()
    {
        using var game = new PlayerGame().Land();
        var (camera, hut) = (game.Game.Bean<ICameraManager>(), BuildHut(game));
        foreach (var (x, z) in new[] { (2.4f, -0.7f), (2.4f, 0), (2.4f, 1.6f), (2.9f, 0), (1.9f, 0.5f) })
        {
            Begin(new(x, 0.1f, z), Vector3.UnitZ);
            game.Press(InputType.Horizontal, 0.12f);
            for (var frame = 0; frame < 400; frame++)
            {
                game.Game.Step(1, 1 / 60.0);
                var eye = game.Game.In(() => camera.GetGameCameraPosition()) - hut;
                Assert.True(eye.Z > -1.9f, $"At {eye}, the camera has left the hut of a player at {x}, {z}.");
            }
            game.Press(InputType.Horizontal, 0);
        }
        foreach (var way in new[] { Vector3.UnitZ, -Vector3.UnitZ })
        {
            Begin(new Vector3(2.4f, 0.1f, 0) - 2.8f * way, way);
            game.Press(InputType.VerticalMove);
            for (var (frame, before) = (0, Offset()); frame < 150; frame++)
            {
                game.Game.Step(1, 1 / 60.0);
                var now = Offset();
                Assert.True(Vector3.Distance(before, now) < 0.2f, $"The camera jumps from {before} to {now}.");
                before = now;
            }
            Assert.True(Vector3.Dot(game.Position - hut, way) > 1.5f, "The player has not passed the door.");
            game.Steer(default);
        }

        void Begin(Vector3 place, Vector3 way)
        {
            game.Game.In(() =>
            {
                game.Manager.TeleportPlayer(hut + place);
                game.Manager.SetLocalPlayerLookDirection(way);
            });
            game.Game.Step(30);
            game.Game.In(camera.ResetCameraToDefaultPosition);
            game.Game.Step(60);
        }

        Vector3 Offset() => game.Game.In(() => camera.GetGameCameraPosition() - game.Player.GetRigidbody().ShownPosition);
    }

    [Fact]
    public void The_player_does_not_hide_what_he_builds_in_a_hut()
    {
        using var game = new PlayerGame().Land();
        var (camera, hut) = (game.Game.Bean<ICameraManager>(), BuildHut(game));
        game.Game.In(() => game.Manager.TeleportPlayer(hut + new Vector3(1.2f, 0.1f, 1.2f)));
        var material = game.Player.SceneObject.Get<PuppetRenderer>()!.Material;
        game.Game.Step(60);
        Assert.Equal(1, material.Colour.A);
        camera.SetClearView(true);
        game.Game.Until(() => material.Colour.A < 0.1f, 1, "The player becomes transparent");
        camera.SetClearView(false);
        game.Game.Until(() => material.Colour.A == 1, 1, "The player is visible again");
        Assert.Equal(0.8f, game.Player.SceneObject.Get<AvatarLooks>()!.SpiritMaterial.Colour.A);
    }

    [Fact]
    public void The_camera_never_goes_through_walls_or_the_ground()
    {
        using var game = new PlayerGame(scene =>
        {
            foreach (var (x, z) in new[] { (2.5f, 0f), (-2.5f, 0f), (0f, 2.5f), (0f, -2.5f) })
                scene.Object("Wall", o => o.At(x, 2, z).OnLayer(GameLayers.Building)
                    .With<BoxCollider>(box => box.Size = new(z == 0 ? 0.3f : 5.3f, 5, x == 0 ? 0.3f : 5.3f)));
            scene.Object("Roof", o => o.At(0, 4, 0).OnLayer(GameLayers.Building).With<BoxCollider>(box => box.Size = new(5, 0.3f, 5)));
        }).Land();
        game.Game.In(() => game.Manager.TeleportPlayer(new(0, 2, 0)));
        game.Game.Step(30);
        game.Press(InputType.Horizontal, 0.4f);
        var (clearest, body) = (1f, game.Player.SceneObject.Get<PuppetRenderer>()!);
        foreach (var (look, forward, side) in new[] { (0.2f, 1f, 0f), (-0.2f, 0f, 1f), (-0.4f, -1f, 0f), (0.3f, 0f, -1f) })
        {
            game.Press(InputType.Vertical, look);
            game.Press(InputType.VerticalMove, forward);
            game.Press(InputType.HorizontalMove, side);
            for (var frame = 0; frame < 120; frame++)
            {
                game.Game.Step(1, 1 / 60.0);
                var eye = game.Game.In(() => game.Game.Bean<ICameraManager>().GetGameCameraPosition());
                clearest = Math.Min(clearest, body.Material.Colour.A);
                Assert.Equal(body.Material.Colour.A < 1, body.Material.Faded);
                var mask = game.Game.Engine.Layers.Mask(GameLayers.Terrain, GameLayers.Building);
                Assert.True(
                    MathF.Abs(eye.X) < 2.35f && MathF.Abs(eye.Z) < 2.35f && eye.Y < 3.85f, $"The camera is outside the room, at {eye}.");
                Assert.True(game.Game.In(() => game.Game.Engine.Physics.Raycast(eye, -Vector3.UnitY, out _, 9, mask)),
                    $"The camera is below the ground, at {eye}.");
                var corner = game.Game.In(FarthestSeen);
                Assert.True(
                    MathF.Abs(corner.X) < 2.35f && MathF.Abs(corner.Z) < 2.35f, $"The camera's near plane is in a wall, at {corner}.");
            }
        }
        Assert.True(clearest < 0.9f, $"The player did not become transparent in a corner: his alpha was {clearest}.");

        // Returns the corner of the camera's near plane that is furthest from the middle of the room.
        Vector3 FarthestSeen()
        {
            var lens = game.Game.Bean<ICameraManager>().CurrentNearCamera();
            var high = lens.Near * MathF.Tan(lens.FieldOfView / 2 * Maths.ToRadians);
            var wide = high * lens.PixelSize.X / lens.PixelSize.Y;
            return (from x in new[] { -wide, wide } from y in new[] { -high, high } select lens.Transform.ToWorld(new(x, y, lens.Near)))
                .MaxBy(seen => Math.Max(MathF.Abs(seen.X), MathF.Abs(seen.Z)));
        }
    }

    /// <summary>Builds a hut with two cells a side, whose door is open. It stands in the air, where no tree is in the way.</summary>
    /// <returns>The middle of its first floor.</returns>
    private static Vector3 BuildHut(PlayerGame game)
    {
        var hut = game.Position + new Vector3(0, 30, 0);
        game.Game.In(() =>
        {
            Stand("Yard", yard => yard.At(hut - Vector3.UnitY * (1 + FloorPlan.Step)).With<BoxCollider>(box => box.Size = new(30, 2, 30)));
            foreach (var part in HouseDrawings.Cabin.Parts.Where(part => part.Piece.Kind != PartType.Door))
                Stand(part.Piece.Tag, piece => piece.At(hut + part.Place).Turned(part.Yaw).Touch(part.Piece));
        });
        return hut;

        void Stand(string name, Action<ObjectBuilder> build)
        {
            var made = new ObjectBuilder(new SceneObject(name)).OnLayer(GameLayers.Building);
            build(made);
            game.Game.Engine.Scenes.Active.Add(made);
        }
    }
}
