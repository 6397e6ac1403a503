using System.Collections;
using Drelan.Bindwell.Core;
using NSubstitute;

namespace Drelan.Kesh.Common.TestHelpers;

public static class TestUtils
{
    /// <summary>A substitute that the container hands out where nobody provides the bean.</summary>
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
