using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.CryptographyManager.Test;

/// <summary>Leaves texts unencrypted, for scenes whose saves have to be readable.</summary>
[Singleton]
public sealed class DummyCryptographyManager : Component, ICryptographyManager, IPostResolved
{
    public string Encrypt(string data) => data;

    public string Decrypt(string encodedData) => encodedData;

    public void Init() { }

    public void PostResolved() { }
}
