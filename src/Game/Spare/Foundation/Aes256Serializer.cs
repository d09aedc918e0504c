// Encrypts any value as JSON with AES-256, and decrypts it.
using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;
using Orvel.Engine.Storage;

namespace Orvel.Foundation;

/// <summary>
/// Turns a value into JSON, encrypts it with a key derived from the passphrase, and packs all that
/// decryption needs, except passphrase and iteration count, into one array: salt, IV, ciphertext.
/// Decrypt cuts the array at the same offsets and derives the same key again. The Base64 methods
/// wrap these two for storage as text.
/// </summary>
public interface ICryptoSerializer
{
    byte[] Encrypt<T>(T data, int iterations = Aes256Serializer.Iterations);
    T Decrypt<T>(byte[] data, int iterations = Aes256Serializer.Iterations, T defaultVal = default!);
    string EncryptToBase64<T>(T data, int iterations = Aes256Serializer.Iterations);
    T DecryptFromBase64<T>(string data, int iterations = Aes256Serializer.Iterations, T defaultVal = default!);

    /// <summary>
    /// Creates a new instance on each call; nothing is shared between callers.
    /// </summary>
    static ICryptoSerializer Global<T>() where T : ICryptoSerializer, new() => new T();
}

/// <param name="passphrase">The secret text from which the encryption key is derived.</param>
public sealed class Aes256Serializer(string? passphrase) : ICryptoSerializer
{
    /// <summary>
    /// The count isn't stored with the data, so Decrypt must get the same one as Encrypt. Changing
    /// this default makes data saved with it unreadable.
    /// </summary>
    public const int Iterations = 10_000;

    /// <summary>
    /// Sizes in bytes; the 32-byte key is what selects AES-256. Salt and IV sizes also fix the
    /// layout of saved data.
    /// </summary>
    private const int KeySize = 32, IvSize = 16, SaltSize = 16;

    /// <summary>Derives the passphrase from the data folder and computer name, so only this computer can decrypt.</summary>
    public Aes256Serializer() : this(Convert.ToHexString(MD5.HashData(Encoding.ASCII.GetBytes(Path.GetFileName(DataFolder.Path) + Environment.MachineName))))
    {
    }

    public byte[] Encrypt<T>(T data, int iterations = Iterations)
    {
        if (IsPassphraseInvalid())
            return [];
        // Fresh random values make equal data encrypt differently each time.
        byte[] salt = RandomNumberGenerator.GetBytes(SaltSize), iv = RandomNumberGenerator.GetBytes(IvSize);
        using Aes aes = MakeCipher(salt, iterations);
        // For example, the value true is 4 bytes of JSON, padded to one 16-byte block, so the
        // result has 16 + 16 + 16 = 48 bytes.
        return [.. salt, .. iv, .. aes.EncryptCbc(Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(data)), iv)];
    }

    /// <summary>Throws for damaged data or a wrong passphrase.</summary>
    public T Decrypt<T>(byte[] data, int iterations = Iterations, T defaultVal = default!)
    {
        if (IsPassphraseInvalid())
            return defaultVal;
        if (data.Length < SaltSize + IvSize)
        {
            Log.Warning($"Data length is less than expected: {data.Length}");
            return defaultVal;
        }
        using Aes aes = MakeCipher(data[..SaltSize], iterations);
        byte[] json = aes.DecryptCbc(data.AsSpan(SaltSize + IvSize), data.AsSpan(SaltSize, IvSize));
        return JsonConvert.DeserializeObject<T>(Encoding.UTF8.GetString(json))!;
    }

    public string EncryptToBase64<T>(T data, int iterations = Iterations) => Convert.ToBase64String(Encrypt(data, iterations));

    /// <summary>
    /// Text that isn't Base64 throws a FormatException before Decrypt runs, so defaultVal doesn't
    /// cover that case.
    /// </summary>
    public T DecryptFromBase64<T>(string data, int iterations = Iterations, T defaultVal = default!) =>
        Decrypt(Convert.FromBase64String(data), iterations, defaultVal);

    /// <summary>
    /// Callers must check the passphrase first, and dispose of the returned cipher.
    /// </summary>
    private Aes MakeCipher(byte[] salt, int iterations)
    {
        var aes = Aes.Create();
        aes.Key = Rfc2898DeriveBytes.Pbkdf2(passphrase!, salt, iterations, HashAlgorithmName.SHA256, KeySize);
        return aes;
    }

    private bool IsPassphraseInvalid()
    {
        if (!string.IsNullOrEmpty(passphrase))
            return false;
        Log.Exception(new ArgumentException("Passphrase cannot be null or empty.", "source"));
        return true;
    }
}
