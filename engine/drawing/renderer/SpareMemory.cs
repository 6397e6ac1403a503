using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// Gives memory that the game no longer uses back to the system. This stops the game for a moment, so it happens when players don't notice:
/// at the end of a loading screen, or when the camera has hardly moved for a while.
/// </summary>
internal sealed class SpareMemory(GameClock clock, Screen screen)
{
    /// <summary>Seconds for which unused memory is kept, as it may soon be needed again.</summary>
    private const float SecondsKept = 30;

    /// <summary>
    /// Seconds after which a view that has hardly moved counts as resting. The player then reads a screen or is away. Players who only stand
    /// still for a moment would see everybody else stop for some frames, as the pause gets longer with the village.
    /// </summary>
    private const float SecondsOfRest = 20;

    /// <summary>
    /// Metres that the eye, and a point one metre before it, may move in a resting view: a swimming player always sways a little.
    /// </summary>
    private const float RestingMovement = 0.15f;

    /// <summary>Growth of the heap in bytes that is worth a pause while the view rests.</summary>
    private const long WorthAtRest = 12 << 20;

    /// <summary>
    /// Growth of the heap in bytes that is worth a pause at any moment, which a walking player reaches every few minutes. It only
    /// counts with software rendering, where single frames take as long as the pause anyway.
    /// </summary>
    private const long WorthInMotion = 24 << 20;

    private static long Heap => GC.GetGCMemoryInfo().TotalCommittedBytes;

    private bool wasCovered;
    private double givenBack;
    private double packed;
    private double weighed;
    private long heap;
    private double stillSince;
    private (Vector3 Eye, Vector3 Before) rest;

    /// <summary>Gives memory back if this is a good moment. Has to be called after each picture.</summary>
    /// <param name="isCovered">Whether a loading screen hides the world.</param>
    /// <param name="viewer">The camera that the player looks through, or null if no world is shown.</param>
    public void Look(bool isCovered, Transform? viewer)
    {
        var now = clock.UnscaledTime;
        var (eye, before) = viewer is null ? default : (viewer.Position, viewer.Position + viewer.Forward);
        if (Vector3.Distance(eye, rest.Eye) > RestingMovement || Vector3.Distance(before, rest.Before) > RestingMovement)
            (rest, stillSince) = ((eye, before), now);
        if (wasCovered && !isCovered)
        {
            Forget();
            Pack();
            givenBack = now;
        }
        else if (screen.IsDrawnBySoftware && now - givenBack > SecondsKept)
        {
            Forget();
            GraphicsCard.GiveBackSpareMemory();
            givenBack = now;
        }
        else if (now - packed > SecondsKept && now - weighed > 1)
        {
            weighed = now;
            var rests = now - stillSince > SecondsOfRest;
            if ((rests || screen.IsDrawnBySoftware) && Heap - heap > (rests ? WorthAtRest : WorthInMotion))
                Pack();
        }
        wasCovered = isCovered;

        void Pack()
        {
            GraphicsCard.GiveBackMemory();
            (heap, packed) = (Heap, now);
        }
    }

    private static void Forget()
    {
        MeshData.ForgetShapes();
        ShaderProgram.ReleaseCompiler();
    }
}
