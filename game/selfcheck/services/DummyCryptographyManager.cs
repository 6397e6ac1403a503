using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.CryptographyManager.Test;

/// <summary>Leaves texts as they are, for scenes whose saves shall be readable.</summary>
[Singleton]
public sealed class DummyCryptographyManager : Component, ICryptographyManager, IPostResolved
{
    public string Encrypt(string data) => data;

    public string Decrypt(string encodedData) => encodedData;

    public void Init() { }

    public void PostResolved() { }
}
