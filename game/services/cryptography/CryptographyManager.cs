using System.Buffers;
using System.Security.Cryptography;
using System.Text;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.CryptographyManager;

/// <summary>AES-256 in CBC mode, as Base64 text. Its key is made once for each player's folder.</summary>
[Singleton]
public sealed class CryptographyManager : Component, ICryptographyManager, IPostResolved
{
    private const int KeySize = 256;
    private const int BlockSize = 128;

    private byte[] aesKey = [];
    private byte[] ivKey = [];

    /// <summary>The key as hexadecimal digits; spaces are allowed. Empty takes the folder's own.</summary>
    public string AesKeyHex { get; set; } = "";

    /// <summary>The vector every text starts from.</summary>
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
        // A save can be large, and all of them are read in one go.
        var cipher = ArrayPool<byte>.Shared.Rent(encodedData.Length);
        try
        {
            if (!Convert.TryFromBase64String(encodedData, cipher, out var length))
                throw new FormatException("The text is not enciphered.");
            // In place: no byte is needed any more once it is deciphered.
            length = aes.DecryptCbc(cipher.AsSpan(0, length), ivKey, cipher);
            return Encoding.UTF8.GetString(cipher, 0, length);
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(cipher, clearArray: true);
        }
    }

    /// <summary>One for each call: several threads encipher at a time.</summary>
    private Aes CreateAes()
    {
        var aes = Aes.Create();
        aes.Key = aesKey;
        return aes;
    }

    private byte[] Setting(string digits, string name, int length) =>
        digits.Length > 0 ? Convert.FromHexString(digits.Replace(" ", "")) : Engine.Module<SaveStore>().GetSecret(name, length);
}
