using System.Numerics;

namespace Drelan.Engine;

/// <param name="Direction">Has length 1.</param>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public Vector3 At(float distance) => Origin + Direction * distance;
}
