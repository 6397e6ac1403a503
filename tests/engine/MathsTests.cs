using System.Numerics;

namespace Drelan.Kesh.Tests.Engine;

public sealed class MathsTests
{
    [Fact]
    public void Hashes_are_the_same_on_every_machine()
    {
        Assert.Equal(198241578, StableHash.Of(new Guid("936DA01F-9ABD-4d9d-80C7-02AF85C822A8")));
        Assert.Equal(371857150, StableHash.Of(""));
        Assert.Equal(-825377325, StableHash.Of("Trash/Branch"));
        Assert.Equal(0, StableHash.Of(-0f));
    }

    [Fact]
    public void Yaw_turns_right_and_pitch_looks_down()
    {
        Near(Vector3.UnitX, Vector3.Transform(Vector3.UnitZ, Maths.Yaw(90)));
        Assert.True(Vector3.Transform(Vector3.UnitZ, Maths.Euler(30, 0, 0)).Y < 0);
        Assert.Equal(90, Maths.SignedAngle(Vector3.UnitZ, Vector3.UnitX, Vector3.UnitY), 3);
    }

    [Theory]
    [InlineData(10, 20, 30)]
    [InlineData(280, 190, 5)]
    [InlineData(90, 45, 0)]
    [InlineData(0, 359, 180)]
    public void Angles_are_recovered_from_a_rotation(float pitch, float yaw, float roll)
    {
        var rotation = Maths.Euler(pitch, yaw, roll);
        Assert.Equal(0, Maths.Angle(rotation, Maths.Euler(Maths.ToEuler(rotation))), 1);
    }

    [Fact]
    public void Transforms_keep_world_and_local_poses_consistent()
    {
        using var game = new TestGame();
        using var visit = game.Engine.Enter();
        var (parent, child) = (new SceneObject("parent"), new SceneObject("child"));
        parent.Transform.SetPose(new(1, 2, 3), Maths.Yaw(90));
        parent.Transform.LocalScale = new(2);
        child.SetParent(parent, keepWorldPose: false);
        child.Transform.LocalPosition = Vector3.UnitZ;
        Near(new(3, 2, 3), child.Transform.Position);
        child.Transform.LookAt(new(3, 2, 9));
        Near(Vector3.UnitZ, child.Transform.Forward);
        parent.Transform.Position = Vector3.Zero;
        Near(new(2, 0, 0), child.Transform.Position);
        child.SetParent(null);
        Near(new(2, 0, 0), child.Transform.Position);
        Near(new(2), child.Transform.Scale);
        Near(new(0.5f, 0, 1), child.Transform.ToLocal(child.Transform.ToWorld(new(0.5f, 0, 1))));
        Near(-Vector3.UnitY, Vector3.Transform(Vector3.UnitZ, Maths.Look(-Vector3.UnitY)));
    }

    private static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 1e-4f, $"{actual} is not {expected}");
}
