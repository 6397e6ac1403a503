using System.Reflection;
using Drelan.Kesh.Bench;
using Drelan.Kesh.Bench.RoomsLoad;

if (args is [ServerProcess.Command, var kind])
{
    ServerProcess.Serve(kind);
    return;
}
// Before any engine starts: the first one settles which graphics library there is.
AppContext.SetSwitch(Gl.EmptySwitch, true);
var filter = args.FirstOrDefault() ?? "";
var benchmarks =
    from type in Assembly.GetExecutingAssembly().GetTypes()
    from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public)
    where method.IsDefined(typeof(BenchmarkAttribute))
    let name = $"{type.Name}.{method.Name}"
    where name.Contains(filter, StringComparison.OrdinalIgnoreCase)
    orderby name
    select method.CreateDelegate<Func<IEnumerable<Figure>>>();
foreach (var figure in benchmarks.SelectMany(run => run()))
    Console.WriteLine($"{figure.Name,-60} {figure.Value,10:0.####} {figure.Unit,-6} {(figure.Target is { } target ? $"target {target:0.####}" : "")}");
