using System.Numerics;

namespace Drelan.Engine;

/// <summary>Gives back what loading and past land have left behind, at moments when nobody notices.</summary>
internal sealed class SpareMemory(GameClock clock, Screen screen)
{
    /// <summary>For so long, memory that nobody uses is kept for whoever may need it next.</summary>
    private const float SecondsKept = 30;

    /// <summary>Nobody sees a pause of two frames after the view has hardly moved for so long.</summary>
    private const float SecondsOfRest = 1.5f;

    /// <summary>Who swims or is pushed about still moves a little: metres of the eye, and of a point one metre before it.</summary>
    private const float Sway = 0.15f;

    /// <summary>When the heap has grown by so many bytes, it is worth that pause.</summary>
    private const long Worth = 12 << 20;

    /// <summary>
    /// And by so many, at any moment: who walks on and on comes there every few minutes. Where the processor draws, single frames take as
    /// long as that anyway.
    /// </summary>
    private const long WorthInMotion = 24 << 20;

    private static long Heap => GC.GetGCMemoryInfo().TotalCommittedBytes;

    private bool wasCovered;
    private float givenBack;
    private float packed;
    private float weighed;
    private long heap;
    private float stillSince;
    private (Vector3 Eye, Vector3 Before) rest;

    /// <summary>To be called after each picture.</summary>
    /// <param name="isCovered">A loading screen hides the world.</param>
    /// <param name="viewer">What the player looks from; none when he sees no world.</param>
    public void Look(bool isCovered, Transform? viewer)
    {
        var now = clock.UnscaledTime;
        var (eye, before) = viewer is null ? default : (viewer.Position, viewer.Position + viewer.Forward);
        if (Vector3.Distance(eye, rest.Eye) > Sway || Vector3.Distance(before, rest.Before) > Sway)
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
            if ((rests || screen.IsDrawnBySoftware) && Heap - heap > (rests ? Worth : WorthInMotion))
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
