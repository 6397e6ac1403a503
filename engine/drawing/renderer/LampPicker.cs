using System.Numerics;

namespace Drelan.Engine;

/// <summary>Picks the few flames that light the picture most.</summary>
internal sealed class LampPicker
{
    private readonly (FlameLight? Flame, float Worth)[] best = new (FlameLight?, float)[ViewData.MostLamps];

    /// <summary>The worth of the best flame that was not picked.</summary>
    private float leftOut;

    public void Fill(ref ViewData view, List<FlameLight> flames, Vector3 eye, in LightSet light, float time)
    {
        Array.Clear(best);
        leftOut = 0;
        foreach (var flame in flames)
        {
            var away = Vector3.Distance(flame.Transform.Position, eye);
            if (away < flame.Radius + 90)
                Insert(flame, flame.Strength * flame.Radius / (4 + away));
        }
        var count = 0;
        // In the spirit world, fire is pale.
        var pale = light.Grading.Spirit;
        for (; count < best.Length && best[count].Flame is { } flame; count++)
        {
            var turn = flame.SceneObject.Id * 1.7f;
            var flicker = 1 + flame.Flicker * (0.6f * MathF.Sin(time * 9 + turn) + 0.4f * MathF.Sin(time * 17.3f + turn * 2));
            // A flame that is only just among the best is still dark, so that none jumps to its full light while the camera moves.
            var strength = flame.Strength * flicker * Maths.SmoothStep(leftOut, leftOut * 1.2f + 1e-4f, best[count].Worth);
            var colour = new Vector3(MathF.Pow(flame.Colour.R, 2.2f), MathF.Pow(flame.Colour.G, 2.2f), MathF.Pow(flame.Colour.B, 2.2f));
            view.LampPlaces[count] = new(flame.Transform.ToWorld(flame.Offset), flame.Radius);
            view.LampColours[count] = new(Vector3.Lerp(colour, new(0.25f, 0.95f, 0.95f), pale) * light.Fires * 2.1f * strength, 0);
        }
        view.Wind.Z = count;
    }

    /// <summary>Whether any of the flames picked last lights something within a sphere.</summary>
    public bool Reach(Vector3 centre, float radius)
    {
        foreach (var (flame, _) in best)
        {
            if (flame is null)
                return false;
            var reach = flame.Radius + radius;
            if (Vector3.DistanceSquared(flame.Transform.ToWorld(flame.Offset), centre) < reach * reach)
                return true;
        }
        return false;
    }

    private void Insert(FlameLight flame, float worth)
    {
        var at = best.Length;
        while (at > 0 && (best[at - 1].Flame is null || best[at - 1].Worth < worth))
            at--;
        leftOut = MathF.Max(leftOut, at == best.Length ? worth : best[^1].Worth);
        if (at == best.Length)
            return;
        Array.Copy(best, at, best, at + 1, best.Length - at - 1);
        best[at] = (flame, worth);
    }
}
