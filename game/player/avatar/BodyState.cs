namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>Sends and receives the motion of a networked body.</summary>
internal static class BodyState
{
    public static void WriteMotion(this StateWriter state, Body body)
    {
        state.Write(body.UseGravity ? body.Velocity : body.Velocity with { Y = 0 });
        state.Write(body.IsKinematic);
        state.Write(body.UseGravity);
    }

    public static void ReadMotion(this StateReader state, Body body)
    {
        var velocity = state.ReadVector();
        body.IsKinematic = state.ReadBool();
        body.UseGravity = state.ReadBool();
        if (Maths.IsFinite(velocity) && !body.IsKinematic)
            body.Velocity = velocity;
    }
}
