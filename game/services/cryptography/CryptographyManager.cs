using System.Buffers;
using System.Security.Cryptography;
using System.Text;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.CryptographyManager;

/// <summary>Encrypts texts with AES-256 in CBC mode, to Base64. The key is generated once for each folder of saves.</summary>
[Singleton]
public sealed class CryptographyManager : Component, ICryptographyManager, IPostResolved
{
    private const int KeySize = 256;
    private const int BlockSize = 128;

    private byte[] aesKey = [];
    private byte[] ivKey = [];

    /// <summary>The key in hexadecimal digits, which may contain spaces. Empty uses the key of the folder.</summary>
    public string AesKeyHex { get; set; } = "";

    /// <summary>The initialisation vector of every text, in hexadecimal digits. Empty uses the vector of the folder.</summary>
    public string IVKeyHex { get; set; } = "";

    public void PostResolved() => Init();

    public void Init()
    {
        aesKey = Setting(AesKeyHex, "cipher-key", KeySize / 8);
        ivKey = Setting(IVKeyHex, "cipher-vector", BlockSize / 8);
    }

    public string Encrypt(string data)
    {
        if (string.IsNullOrEmpty(data))
            return "";
        using var aes = CreateAes();
        return Convert.ToBase64String(aes.EncryptCbc(Encoding.UTF8.GetBytes(data), ivKey));
    }

    public string Decrypt(string encodedData)
    {
        if (string.IsNullOrEmpty(encodedData))
            return "";
        using var aes = CreateAes();
        // Rented, as saves can be large and are all read at the start.
        var cipher = ArrayPool<byte>.Shared.Rent(encodedData.Length);
        try
        {
            if (!Convert.TryFromBase64String(encodedData, cipher, out var length))
                throw new FormatException("The text is not encrypted.");
            // Decrypts in place, as encrypted bytes are not needed again.
            length = aes.DecryptCbc(cipher.AsSpan(0, length), ivKey, cipher);
            return Encoding.UTF8.GetString(cipher, 0, length);
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(cipher, clearArray: true);
        }
    }

    /// <summary>Creates a new instance for each call, as several threads encrypt at the same time.</summary>
    private Aes CreateAes()
    {
        var aes = Aes.Create();
        aes.Key = aesKey;
        return aes;
    }

    private byte[] Setting(string digits, string name, int length) =>
        digits.Length > 0 ? Convert.FromHexString(digits.Replace(" ", "")) : Engine.Module<SaveStore>().GetSecret(name, length);
}
