using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.CryptographyManager;

/// <summary>Enciphers stored texts. Equal texts give equal results.</summary>
public interface ICryptographyManager : IBean
{
    string Encrypt(string data);

    /// <summary>Throws when the text was not made by <see cref="Encrypt"/> with the same key.</summary>
    string Decrypt(string encodedData);

    void Init();
}
