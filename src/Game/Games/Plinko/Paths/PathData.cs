// Recorded paths on which chips fall into a chosen slot.
using System.Buffers;
using System.IO.Compression;
using System.Text;
using Newtonsoft.Json;

namespace Orvel.Games.Plinko.Paths;

/// <summary>
/// Load unpacks the file, fills this object from its JSON and adds the mirrored paths; Find then
/// collects the paths for one slot and remembers them. Finish loading before calling Find, because
/// a remembered list does not take up paths that are added later.
/// </summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class RowDataWrapper
{
    /// <summary>
    /// Results of Find, including empty ones. Callers receive these very lists, so a change to one
    /// would show up in later calls.
    /// </summary>
    private readonly Dictionary<(int Rows, int Slot), List<Path>> _found = [];
    [JsonProperty("rowData")] private List<RowData> _rowData = [];

    public RowDataWrapper()
    {
    }

    public RowDataWrapper(string json) => LoadFromJson(json);

    public List<RowData> RowData => _rowData;

    public static string FolderPath => AssetFiles.PathOf("Games/Plinko/Data");

    public static string BrotliFilePath => System.IO.Path.Combine(FolderPath, "PathData.br");

    /// <summary>Reads recorded paths. If the JSON is damaged, the paths before the first error are still used.</summary>
    public void LoadFromJson(string json)
    {
        if (string.IsNullOrEmpty(json))
        {
            Log.Error("Plinko path JSON can not be null or empty!");
            return;
        }
        // Fills this object in place instead of creating a new one, which is why the paths read
        // before an error remain.
        Guard.Run(() => JsonConvert.PopulateObject(json, this), "the recorded falls");
    }

    /// <summary>Loads the recorded paths, and adds a mirrored copy of each, because boards are symmetric.</summary>
    public static RowDataWrapper Load(string file)
    {
        var data = new RowDataWrapper(BrotliTools.DecompressFile(file));
        foreach (RowData board in data._rowData)
        {
            // ConvertAll finishes its list before anything is added, so mirrored entries are not
            // mirrored again. A middle slot is its own opposite, such as slot 4 of 8 rows, and
            // then has two entries, which Find joins.
            List<PathData> mirrored = board.PathData.ConvertAll(slot => slot.Mirror(board.RowCount));
            board.PathData.AddRange(mirrored);
        }
        return data;
    }

    /// <summary>All recorded paths of chips that land in this slot.</summary>
    public List<Path> Find(int rowCount, int slotIndex)
    {
        // A slot without recorded paths gives an empty list, not null. Paths without points are
        // left out, so a caller can rely on a first point.
        if (!_found.TryGetValue((rowCount, slotIndex), out List<Path>? paths))
        {
            paths =
            [
                .. _rowData.Where(board => board.RowCount == rowCount)
                    .SelectMany(static board => board.PathData)
                    .Where(slot => slot.SlotIndex == slotIndex)
                    .SelectMany(static slot => slot.Paths)
                    .Where(static path => path.Points.Count > 0),
            ];
            _found[(rowCount, slotIndex)] = paths;
        }
        return paths;
    }
}

/// <summary>
/// Without a parameterless constructor, Json.NET passes the JSON's rowCount to the constructor
/// parameter of that name and fills the path list afterwards.
/// </summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class RowData(int rowCount)
{
    [JsonProperty("rowCount")] private int _rowCount = rowCount;
    [JsonProperty("pathData")] private List<PathData> _pathData = [];

    public int RowCount => _rowCount;
    public List<PathData> PathData => _pathData;
}

[JsonObject(MemberSerialization.OptIn)]
public sealed class PathData
{
    /// <summary>Number of paths that are recorded for each slot.</summary>
    public const int PathLimit = 10;

    [JsonProperty("slotIndex")] private int _slotIndex;
    [JsonProperty("paths")] private List<Path> _paths = [];

    public PathData()
    {
    }

    public PathData(int slotIndex) => _slotIndex = slotIndex;

    public int SlotIndex => _slotIndex;
    public List<Path> Paths => _paths;

    /// <summary>A copy of this slot's paths, mirrored left to right, for the slot on the opposite side.</summary>
    public PathData Mirror(int rowCount)
    {
        // Slots count from 0 to the number of rows, so with 12 rows slot 3 becomes slot 9. X is
        // measured from the middle, so changing its sign mirrors a point. The points go into new
        // lists, and the recorded ones stay as they are.
        var result = new PathData(rowCount - _slotIndex);
        result._paths.AddRange(_paths.Select(static path => new Path(path.Points.ConvertAll(static point => point with { X = -point.X }))));
        return result;
    }
}

/// <summary>
/// Hides System.IO.Path within this namespace, so that class has to be written with its full name
/// here.
/// </summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class Path
{
    [JsonProperty("points"), JsonConverter(typeof(Vector2ListConverter))] private List<Vector2> _points = [];

    public Path()
    {
    }

    /// <summary>
    /// Keeps the given list itself, not a copy.
    /// </summary>
    public Path(List<Vector2> points) => _points = points;

    /// <summary>Positions of the chip every 20 ms, relative to the middle of the starting line.</summary>
    public List<Vector2> Points => _points;
}

public static class BrotliTools
{
    public static string DecompressBytes(byte[] compressed, Encoding? encoding = null)
    {
        using var reader = new StreamReader(Unpack(compressed), encoding ?? Encoding.UTF8);
        return reader.ReadToEnd();
    }

    public static string DecompressStringBase64(string base64, Encoding? encoding = null) =>
        DecompressBytes(Convert.FromBase64String(base64), encoding);

    public static string DecompressFile(string inputPath, Encoding? encoding = null) =>
        DecompressBytes(File.ReadAllBytes(inputPath), encoding);

    public static void DecompressFile(string inputPath, string outputPath) =>
        File.WriteAllBytes(outputPath, Unpack(File.ReadAllBytes(inputPath)).ToArray());

    public static void CompressFile(string inputPath, string outputPath)
    {
        // A bare file name such as "PathData.br" has an empty folder part and is refused, as is a
        // root, whose folder part is null.
        if (System.IO.Path.GetDirectoryName(outputPath) is not { Length: > 0 } folder)
            throw new InvalidOperationException($"\"{outputPath}\" names no folder.");
        Directory.CreateDirectory(folder);
        using FileStream input = File.OpenRead(inputPath);
        // Disposing the Brotli stream writes the last compressed data and closes the file under
        // it, so the output is complete only after the method ends.
        using var output = new BrotliStream(File.Create(outputPath), CompressionLevel.SmallestSize);
        input.CopyTo(output);
    }

    // Decompresses without BrotliStream, which would accept truncated data without an error.
    private static MemoryStream Unpack(ReadOnlySpan<byte> compressed)
    {
        using var decoder = new BrotliDecoder();
        var result = new MemoryStream();
        var buffer = new byte[65536];
        OperationStatus status;
        // Each pass fills the buffer and drops the input already read. 150,000 unpacked bytes take
        // three passes: two of 65,536 and one of 18,928. Input that ends too early gives
        // NeedMoreData, which leaves the loop and leads to the exception below.
        do
        {
            status = decoder.Decompress(compressed, buffer, out int read, out int written);
            compressed = compressed[read..];
            result.Write(buffer, 0, written);
        }
        while (status == OperationStatus.DestinationTooSmall);
        // Writing left the position at the end, where a reader would find nothing.
        result.Position = 0;
        return status == OperationStatus.Done ? result : throw new InvalidDataException("The compressed data is truncated or damaged.");
    }
}
