namespace Drelan.Kesh.Global.Network;

/// <summary>
/// Lets a record travel between players, alone and in arrays, under this code. All its fields travel, but those marked
/// <see cref="NonSerializedAttribute"/> or set by the container.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class NetworkTypeAttribute(byte code) : Attribute
{
    public byte Code { get; } = code;

    /// <summary>The code of a list of such records, if such lists travel by themselves.</summary>
    public byte ListCode { get; init; }
}
