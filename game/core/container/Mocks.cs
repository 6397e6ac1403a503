namespace Drelan.Bindwell.Core;

/// <summary>Substitutes for beans that a test leaves out. Each running game has its own.</summary>
public static class Mocks
{
    private static readonly PerGame<Registry> current = new(() => new());

    /// <summary>Makes a substitute that is an <see cref="IBean"/> and of the type asked for. Whoever tests provides it.</summary>
    public static Func<Type, IBean>? Factory
    {
        get => current.Value.Factory;
        set => current.Value.Factory = value;
    }

    public static void Add<T>(IBean bean) => Add(typeof(T), bean);

    public static void Add(Type type, IBean bean) => current.Value.Mocks.Add(type, bean);

    /// <summary>The first substitute for the type. When there is none, one is made and kept.</summary>
    public static IBean GetMock(Type type)
    {
        var registry = current.Value;
        if (registry.Mocks.TryGetValue(type, out var mock))
            return mock;
        if (registry.Factory is not { } make)
            throw new NoSuchBeanException($"There is no substitute for {type.FullName}. Set Mocks.Factory to have them made.");
        mock = make(type);
        registry.Mocks.Add(type, mock);
        return mock;
    }

    /// <summary>All substitutes for the type, and none made for the asking.</summary>
    public static IList<T> GetMocksByKey<T>(Type type) => current.Value.Mocks.ValuesByKey<T>(type);

    public static void ClearMocks() => current.Value.Mocks.Clear();

    internal static void CollectMocks<T>(Type type, List<T> into) => current.Value.Mocks.CollectValues(type, into);

    private sealed class Registry
    {
        public MultiMap<Type, IBean> Mocks { get; } = [];

        public Func<Type, IBean>? Factory { get; set; }
    }
}
