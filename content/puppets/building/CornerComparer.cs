using System.Runtime.CompilerServices;

namespace Drelan.Kesh.Content.Puppets;

/// <summary>Compares vertices byte by byte. Comparing them field by field would double the time to build an outfit.</summary>
internal sealed class CornerComparer : IEqualityComparer<PuppetVertex>
{
    public bool Equals(PuppetVertex a, PuppetVertex b)
    {
        var (x, y) = (Unsafe.As<PuppetVertex, Bytes>(ref a), Unsafe.As<PuppetVertex, Bytes>(ref b));
        return x.A == y.A && x.B == y.B && x.C == y.C && x.D == y.D;
    }

    public int GetHashCode(PuppetVertex corner)
    {
        var bytes = Unsafe.As<PuppetVertex, Bytes>(ref corner);
        var mixed = (((bytes.A * 31 + bytes.B) * 0x9E3779B97F4A7C15) ^ bytes.C) * 0x9E3779B97F4A7C15 + bytes.D * 0xC2B2AE3D27D4EB4F;
        return (int)(mixed >> 32);
    }

    private readonly struct Bytes
    {
        public readonly ulong A;
        public readonly ulong B;
        public readonly ulong C;
        public readonly ulong D;
    }
}
