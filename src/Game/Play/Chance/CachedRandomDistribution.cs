// A shuffle bag saved in the preferences, so that it continues after a restart.
using System.Buffers.Binary;

namespace Orvel.Play.Chance;

public sealed class CachedRandomDistribution : RandomDistribution
{
    private readonly string _samplesKey;
    private readonly string _indexKey;
    private readonly int _saveThreshold;

    /// <param name="saveThreshold">Number of values between two saves. After a restart, values returned since the last save come again.</param>
    public CachedRandomDistribution(int[] data, float[] probabilities, int numberOfSamples, string samplePrefKey, int saveThreshold)
        : base(data, probabilities, numberOfSamples)
    {
        if (saveThreshold <= 0)
            throw new ArgumentException("saveThreshold must be greater than 0", nameof(saveThreshold));
        _samplesKey = samplePrefKey;
        _indexKey = samplePrefKey + "_index";
        _saveThreshold = saveThreshold;
        LoadFromPrefs();
    }

    /// <summary>Discards the remaining shuffled values, and their saved copy in the preferences.</summary>
    public void Refresh()
    {
        ResetSamples();
        PrefsUtils.DeleteKey(_samplesKey);
        PrefsUtils.DeleteKey(_indexKey);
    }

    /// <summary>Encodes the shuffled values for the preferences: as Base64 of little-endian 32-bit integers.</summary>
    public static string Encode(int[] values)
    {
        var bytes = new byte[values.Length * sizeof(int)];
        for (int i = 0; i < values.Length; i++)
            BinaryPrimitives.WriteInt32LittleEndian(bytes.AsSpan(i * sizeof(int)), values[i]);
        return Convert.ToBase64String(bytes);
    }

    public static bool Decode(string? base64, out int[] values)
    {
        values = [];
        if (string.IsNullOrEmpty(base64))
            return false;
        byte[] bytes;
        try
        {
            bytes = Convert.FromBase64String(base64);
        }
        catch (FormatException)
        {
            return false;
        }
        if (bytes.Length == 0 || bytes.Length % sizeof(int) != 0)
            return false;
        values = new int[bytes.Length / sizeof(int)];
        for (int i = 0; i < values.Length; i++)
            values[i] = BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(i * sizeof(int)));
        return true;
    }

    protected override void OnSamplesGenerated(int[] generated) => PrefsUtils.Store.SetText(_samplesKey, Encode(generated));

    protected override void OnIndexAdvanced(int currentIndex)
    {
        if (currentIndex % _saveThreshold == 0)
            PrefsUtils.SetValue(_indexKey, currentIndex);
    }

    private void LoadFromPrefs()
    {
        if (!PrefsUtils.HasKey(_samplesKey) || !PrefsUtils.HasKey(_indexKey))
            return;
        if (!Decode(PrefsUtils.Store.GetText(_samplesKey), out int[] bag) || !TryRestore(bag, PrefsUtils.GetValue(_indexKey, 0)))
            Refresh();
    }
}
