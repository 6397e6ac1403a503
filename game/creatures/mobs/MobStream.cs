using System.Numerics;
using Drelan.Kesh.Mission.MobManager.MobBehaviours;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>
/// Sends the pose and the actions of a creature, and lets its copies follow. There are many creatures, so this takes few bytes, and one
/// that stands still sends nothing.
/// </summary>
public sealed class MobStream : Component, IStateStream
{
    /// <summary>Number of steps per metre to which positions are rounded. Smaller movements aren't sent.</summary>
    private const float StepsPerMetre = 64;

    private static readonly int move = AnimatorGraph.Id("Move");
    private static readonly int fly = AnimatorGraph.Id(SimpleBirdBehaviourActive.FlyStageName);

    private PoseTimeline? timeline;
    private MobBase mob = null!;
    private Body body = null!;

    public void WriteState(StateWriter state)
    {
        // Physics steps and frames differ in length. Only the drawn position moves evenly from frame to frame.
        var place = body.ShownPosition * StepsPerMetre;
        state.Write(new Vector3(MathF.Round(place.X), MathF.Round(place.Y), MathF.Round(place.Z)) / StepsPerMetre);
        var way = Transform.Forward;
        state.Write((byte)(int)MathF.Round(MathF.Atan2(way.X, way.Z) / MathF.Tau * 256));
        state.Write((byte)MathF.Ceiling(Math.Clamp(mob.Health, 0, byte.MaxValue)));
        state.Write((byte)MathF.Round(Math.Clamp(mob.Animator.GetFloat(move), 0, 2) * 100));
        state.Write((byte)(mob.Animator.GetBool(fly) ? byte.MaxValue : mob.IdleActionShown));
        state.Write(mob.Hits);
    }

    public void ReadState(StateReader state)
    {
        var place = state.ReadVector();
        var rotation = Maths.Yaw(state.ReadByte() * 360f / 256);
        var (health, amount, action) = (state.ReadByte(), state.ReadByte(), state.ReadByte());
        var hits = state.HasMore ? state.ReadByte() : mob.Hits;
        if (!Maths.IsFinite(place))
            return;
        timeline ??= new(1f / Engine.Rooms.StreamRate);
        timeline.Add(state.SentTime, place, rotation);
        // A health above 255 doesn't fit into the byte. The clients know it from the hits, which reach all of them.
        mob.LearnHealth(health < byte.MaxValue ? health : Math.Max(health, mob.Health), hits);
        if (mob.IsDead())
            return;
        mob.Animator.SetFloat(move, amount / 100f);
        mob.Animator.SetBool(fly, action == byte.MaxValue);
        mob.IdleActionShown = action == byte.MaxValue ? 0 : action;
    }

    protected override void OnCreated() => (mob, body) = (SceneObject.Get<MobBase>()!, SceneObject.Get<Body>()!);

    protected override void OnUpdate()
    {
        if (mob.IsMine)
            timeline?.Clear();
        else if (timeline?.Advance(Engine.Clock.Delta, out var position, out var rotation) == true)
            Transform.SetPose(position, rotation);
    }
}
