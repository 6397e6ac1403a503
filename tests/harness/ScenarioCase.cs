using Drelan.Bindwell.Test.Integration;
using Xunit.Abstractions;
using Xunit.Sdk;

namespace Drelan.Bindwell.Test.Hack;

/// <summary>Passes the scenario to <see cref="BaseLoadSceneForTest.Run"/>, as a routine does nothing when it is only called.</summary>
public sealed class ScenarioCase : XunitTestCase
{
    [Obsolete("For the test runner, which makes an empty case and fills it.")]
    public ScenarioCase() { }

    public ScenarioCase(IMessageSink messages, TestMethodDisplay display, TestMethodDisplayOptions options, ITestMethod scenario)
        : base(messages, display, options, scenario) { }

    public override Task<RunSummary> RunAsync(
        IMessageSink diagnosticMessageSink, IMessageBus messageBus, object[] constructorArguments, ExceptionAggregator aggregator,
        CancellationTokenSource cancellationTokenSource) =>
        new Runner(this, constructorArguments, messageBus, aggregator, cancellationTokenSource).RunAsync();

    private sealed class Runner : XunitTestCaseRunner
    {
        public Runner(
            ScenarioCase scenario, object[] constructorArguments, IMessageBus messages, ExceptionAggregator faults,
            CancellationTokenSource cancellation)
            : base(scenario, scenario.DisplayName, scenario.SkipReason, constructorArguments, [], messages, faults, cancellation)
        {
            TestMethodArguments = [TestMethod];
            TestMethod = typeof(BaseLoadSceneForTest).GetMethod(nameof(BaseLoadSceneForTest.Run))!;
        }
    }
}
