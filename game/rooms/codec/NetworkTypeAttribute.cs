namespace Drelan.Kesh.Global.Network;

/// <summary>
/// Allows a record to be sent between players under this code, alone or in an array. All its fields are sent, except services, objects of
/// the scene, and those marked <see cref="NonSerializedAttribute"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class NetworkTypeAttribute(byte code) : Attribute
{
    public byte Code { get; } = code;

    /// <summary>The code of a <see cref="List{T}"/> of such records; 0 if no such lists are sent by themselves.</summary>
    public byte ListCode { get; init; }
}
