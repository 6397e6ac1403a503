namespace Drelan.Bindwell.Core;

/// <summary>Substitutes for the beans that a test leaves out. Each running game has its own.</summary>
public static class Mocks
{
    private static readonly PerGame<Registry> current = new(() => new());

    /// <summary>Creates a substitute of the requested type, which must also be an <see cref="IBean"/>. Set by tests.</summary>
    public static Func<Type, IBean>? Factory
    {
        get => current.Value.Factory;
        set => current.Value.Factory = value;
    }

    public static void Add<T>(IBean bean) => Add(typeof(T), bean);

    public static void Add(Type type, IBean bean) => current.Value.Mocks.Add(type, bean);

    /// <summary>Returns the first substitute for the type. If there is none, <see cref="Factory"/> creates one, which is kept.</summary>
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

    /// <summary>Returns all substitutes that exist for the type. Creates none.</summary>
    public static IList<T> GetMocksByKey<T>(Type type) => current.Value.Mocks.ValuesByKey<T>(type);

    public static void ClearMocks() => current.Value.Mocks.Clear();

    internal static void CollectMocks<T>(Type type, List<T> into) => current.Value.Mocks.CollectValues(type, into);

    private sealed class Registry
    {
        public MultiMap<Type, IBean> Mocks { get; } = [];

        public Func<Type, IBean>? Factory { get; set; }
    }
}
