using System.Collections;
using System.Reflection;

namespace Drelan.Kesh.Global.Network;

/// <summary>Whether a field may be null, and whether its items may, according to its declaration.</summary>
internal sealed class NullRule
{
    private readonly bool mayBeNull;
    private readonly bool mayHoldNull;

    private NullRule(NullabilityInfo field)
    {
        mayBeNull = field.WriteState != NullabilityState.NotNull;
        var item = field.ElementType ?? (field.GenericTypeArguments is [var only] ? only : null);
        mayHoldNull = item is null || item.Type.IsValueType || item.WriteState != NullabilityState.NotNull;
    }

    public static NullRule Of(FieldInfo field) => new(new NullabilityInfoContext().Create(field));

    public bool Allows(object? value) =>
        value is null ? mayBeNull : mayHoldNull || value is not IEnumerable items || !items.Cast<object?>().Contains(null);
}
