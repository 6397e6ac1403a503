using System.Collections;
using Drelan.Bindwell.Test.Hack;
using Drelan.Bindwell.Test.Integration;

namespace Drelan.Kesh.Global.JSON.Test;

public sealed class JSONSerializerTest : BaseLoadSceneForTest
{
    protected override string SceneName => "JSONSerializerTestScene";

    [SelfCheckScenario]
    public IEnumerator Serialization_works_properly()
    {
        yield return LoadScene();
        var json = context.GetBean<IJSONSerializer>();
        Assert.Equal(256, json.Deserialize(json.Serialize(256)));
        Assert.Equal(256, Copy(256));
        Assert.Equal(3.14159f, Copy(3.14159f));
        Assert.Equal("Nothing personal, just serialization...", Copy("Nothing personal, just serialization..."));
        Assert.Equal([10, 25, 95, 132472], Copy<int[]>([10, 25, 95, 132472]));
        Assert.Equal(["one", "Two", "ABRA", "kadabra"], Copy<List<string>>(["one", "Two", "ABRA", "kadabra"]));
        var record = Copy(new SerializerTestPrimitive(10, "Pepper"));
        Assert.Equal((10, "Pepper"), (record.Index, record.Name));

        T Copy<T>(T value) => json.Deserialize<T>(json.Serialize(value!))!;
    }

    public sealed class SerializerTestPrimitive
    {
        public int Index;
        public string? Name;

        public SerializerTestPrimitive() { }

        public SerializerTestPrimitive(int index, string name) => (Index, Name) = (index, name);
    }
}
