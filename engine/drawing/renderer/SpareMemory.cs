using System.Numerics;

namespace Drelan.Engine;

/// <summary>Gives back what loading and past land have left behind, at moments when nobody notices.</summary>
internal sealed class SpareMemory(GameClock clock, Screen screen)
{
    /// <summary>For so long, memory that nobody uses is kept for whoever may need it next.</summary>
    private const float SecondsKept = 30;

    /// <summary>Nobody sees a pause of two frames after the view has stood still for so long.</summary>
    private const float SecondsOfRest = 1.5f;

    /// <summary>When the heap has grown by so many bytes, it is worth that pause.</summary>
    private const long Worth = 12 << 20;

    private static long Heap => GC.GetGCMemoryInfo().TotalCommittedBytes;

    private bool wasCovered;
    private float givenBack;
    private float packed;
    private long heap;
    private float stillSince;
    private Matrix4x4 shown;

    /// <summary>To be called after each picture.</summary>
    /// <param name="isCovered">A loading screen hides the world.</param>
    /// <param name="view">Where the player looks from, and where to.</param>
    public void Look(bool isCovered, in Matrix4x4 view)
    {
        var now = clock.UnscaledTime;
        if (view != shown)
            (shown, stillSince) = (view, now);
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
        else if (now - packed > SecondsKept && now - stillSince > SecondsOfRest)
        {
            if (Heap - heap > Worth)
                Pack();
            packed = now;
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
