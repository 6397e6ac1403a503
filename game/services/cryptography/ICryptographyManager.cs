using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.CryptographyManager;

/// <summary>Encrypts the texts that are stored. Equal texts give equal results.</summary>
public interface ICryptographyManager : IBean
{
    string Encrypt(string data);

    /// <summary>Throws if the text was not created by <see cref="Encrypt"/> with the same key.</summary>
    string Decrypt(string encodedData);

    void Init();
}
