using System.Reflection;
using Drelan.Kesh.Bench;
using Drelan.Kesh.Bench.RoomsLoad;

if (args is [ServerProcess.Command, var kind])
{
    ServerProcess.Serve(kind);
    return 0;
}
// Words pick the benchmarks whose names contain them. "--try" runs each benchmark as briefly as possible, to see that it works.
var words = args.ToList();
Measure.IsTrial = words.Remove("--try");
// Must be set before any engine starts, as the first one decides which graphics library is used.
AppContext.SetSwitch(Gl.EmptySwitch, true);
var benchmarks = (
    from type in Assembly.GetExecutingAssembly().GetTypes()
    from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public)
    where method.IsDefined(typeof(BenchmarkAttribute))
    let name = $"{type.Name}.{method.Name}"
    where words.Count == 0 || words.Exists(word => name.Contains(word, StringComparison.OrdinalIgnoreCase))
    orderby name
    select method.CreateDelegate<Func<IEnumerable<Figure>>>()).ToArray();
if (benchmarks.Length == 0)
{
    Console.Error.WriteLine($"No benchmark has a name that contains '{string.Join(' ', words)}'.");
    return 2;
}
foreach (var figure in benchmarks.SelectMany(run => run()))
    Console.WriteLine(
        $"{figure.Name,-60} {figure.Value,10:0.####} {figure.Unit,-6} {(figure.Target is { } target ? $"target {target:0.####}" : "")}");
return 0;
