namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>How a networked body moves, as it travels to its copies.</summary>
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
