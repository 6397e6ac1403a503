namespace Drelan.Bindwell.Core;

/// <summary>
/// Runs the start hooks of a context's beans in waves. A bean waits until one bean of each type it depends on has started: the
/// types that its class lists or, without a list, those of its injected fields. Types that no bean of this context provides are
/// ignored.
/// </summary>
internal sealed class StartOrder
{
    private readonly BaseBindwellContext context;
    private readonly List<IBean> ready = [];
    private readonly List<WaitingBean> listWaiters = [];
    private readonly List<WaitingBean> fieldWaiters = [];
    private readonly Dictionary<Type, List<WaitingBean>> waitingFor = [];

    private StartOrder(BaseBindwellContext context, IReadOnlyCollection<IBean> beans, MultiMap<Type, IBean> global)
    {
        this.context = context;
        var provided = beans.SelectMany(bean => BeanClass.Of(bean).Keys).ToHashSet();
        foreach (var bean in beans)
            Sort(bean, provided, global);
    }

    public static void Run(BaseBindwellContext context, IReadOnlyCollection<IBean> beans, MultiMap<Type, IBean> global) =>
        new StartOrder(context, beans, global).Run();

    private void Sort(IBean bean, HashSet<Type> provided, MultiMap<Type, IBean> global)
    {
        var known = BeanClass.Of(bean);
        if (bean is not IPostResolved || global.ContainsKey(bean.GetType()))
            ready.Add(bean);
        else if (known.Dependencies is { } listed)
            listWaiters.Add(Await(bean, listed.Where(provided.Contains)));
        else if (known.VisibleFields.Length == 0)
            ready.Add(bean);
        else
            fieldWaiters.Add(Await(bean, known.VisibleFields.Select(field => field.Type).Where(provided.Contains)));
    }

    private WaitingBean Await(IBean bean, IEnumerable<Type> types)
    {
        var waiter = new WaitingBean(bean);
        foreach (var type in types.Distinct())
        {
            waiter.Missing++;
            if (!waitingFor.TryGetValue(type, out var waiters))
                waitingFor.Add(type, waiters = []);
            waiters.Add(waiter);
        }
        return waiter;
    }

    private void Run()
    {
        for (var wave = ready; wave.Count > 0; wave = [.. TakeFree(listWaiters), .. TakeFree(fieldWaiters)])
        {
            foreach (var bean in wave)
            {
                (bean as IPostResolved)?.PostResolved();
                context.Engine.ShowLoadingFrame();
            }
            foreach (var bean in wave)
                Release(bean);
        }
        if (listWaiters.Count > 0)
            throw new BindwellException(Describe(listWaiters, "Dependencies loop found."));
        if (fieldWaiters.Count > 0)
            context.Engine.Log.Warning(Describe(fieldWaiters, "Injects loop found."));
    }

    private void Release(IBean bean)
    {
        foreach (var key in BeanClass.Of(bean).Keys)
            if (waitingFor.Remove(key, out var waiters))
                foreach (var waiter in waiters)
                    waiter.Missing--;
    }

    private static List<IBean> TakeFree(List<WaitingBean> waiters)
    {
        var free = waiters.FindAll(waiter => waiter.Missing == 0);
        waiters.RemoveAll(waiter => waiter.Missing == 0);
        return free.ConvertAll(waiter => waiter.Bean);
    }

    private static string Describe(List<WaitingBean> waiters, string reason) =>
        $"Can not post resolve beans: [{string.Concat(waiters.Select(waiter => $"{waiter.Bean}, "))}].\n{reason}";

    private sealed class WaitingBean(IBean bean)
    {
        public IBean Bean { get; } = bean;

        /// <summary>How many of the awaited types have not started yet.</summary>
        public int Missing { get; set; }
    }
}
