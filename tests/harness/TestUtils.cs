using System.Collections;
using Drelan.Bindwell.Core;
using NSubstitute;

namespace Drelan.Kesh.Common.TestHelpers;

public static class TestUtils
{
    /// <summary>Makes a substitute, which the container returns if no bean of that type exists.</summary>
    public static T Mock<T>() where T : class, IBean
    {
        var substitute = Substitute.For<T>();
        Mocks.Add<T>(substitute);
        return substitute;
    }

    public static IEnumerator WaitForEndFrames(int frameCount)
    {
        for (var i = 0; i < frameCount; i++)
            yield return null;
    }
}
