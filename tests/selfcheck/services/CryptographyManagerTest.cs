using System.Collections;
using System.Globalization;
using Drelan.Bindwell.Test.Hack;
using Drelan.Bindwell.Test.Integration;

namespace Drelan.Kesh.Global.CryptographyManager.Test;

public sealed class CryptographyManagerTest : BaseLoadSceneForTest
{
    private const string TestString = "Test string for user message";

    protected override string SceneName => "CryptographyManagerTestScene";

    [SelfCheckScenario]
    public IEnumerator Encrypt_and_decrypt_data()
    {
        yield return LoadScene();
        var cipher = context.GetBean<ICryptographyManager>();
        foreach (var text in new[] { 256.512f.ToString(CultureInfo.CurrentCulture), "12345", TestString })
        {
            var hidden = cipher.Encrypt(text);
            Assert.NotEqual(text, hidden);
            yield return null;
            Assert.Equal(text, cipher.Decrypt(hidden));
        }
    }
}
