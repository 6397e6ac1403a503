using Xunit.Abstractions;
using Xunit.Sdk;

namespace Drelan.Bindwell.Test.Hack;

/// <summary>Marks a test that runs over many frames. It returns a routine, which the test class runs until it ends.</summary>
[XunitTestCaseDiscoverer("Drelan.Bindwell.Test.Hack.ScenarioDiscoverer", "Drelan.Kesh.Tests")]
public sealed class SelfCheckScenarioAttribute : FactAttribute;

public sealed class ScenarioDiscoverer(IMessageSink messages) : FactDiscoverer(messages)
{
    protected override IXunitTestCase CreateTestCase(
        ITestFrameworkDiscoveryOptions discoveryOptions, ITestMethod testMethod, IAttributeInfo factAttribute) =>
        new ScenarioCase(
            DiagnosticMessageSink, discoveryOptions.MethodDisplayOrDefault(), discoveryOptions.MethodDisplayOptionsOrDefault(), testMethod);
}
