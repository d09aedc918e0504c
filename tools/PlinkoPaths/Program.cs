// Records how Plinko's chips fall. After changing a board, run it from the project's folder.
using System.Diagnostics;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Orvel.Foundation;
using Orvel.Games.Plinko;
using Orvel.Games.Plinko.Paths;
using Orvel.PlinkoPaths;
using Path = System.IO.Path;

// Records falls for each board in the game's configuration and stores them all in one compressed
// asset. The paths are relative, so the working directory matters. The asset is written only after
// the last board is recorded, so an exception from Record leaves the old one in place.
string assets = Path.Combine("src", "Game", "Games", "Plinko", "Assets");
string config = Path.Combine(assets, "Config.json");
PlinkoModel model = JObject.Parse(File.ReadAllText(config))["plinko_model_v3"]!.ToObject<PlinkoModel>()!;

var recording = new RowDataWrapper();
foreach (PlinkoBoardModel board in model.BoardModels)
{
    var watch = Stopwatch.StartNew();
    RowData row = new Recorder(board).Record();
    recording.RowData.Add(row);
    // Points lie 0.02 s apart, which must match the recorder's Step: 150 points make 3.0 s.
    double seconds = row.PathData.SelectMany(slot => slot.Paths).Average(path => path.Points.Count) * 0.02;
    int falls = row.PathData.Sum(slot => slot.Paths.Count);
    Console.WriteLine($"{board.RowCount} rows: {falls} falls of {seconds:0.0} s on average, in {watch.Elapsed.TotalSeconds:0.0} s");
}

string json = Path.GetTempFileName();
string asset = Path.Combine(assets, "Data", "PathData.br");
File.WriteAllText(json, JsonConvert.SerializeObject(recording, ObjectUtils.PlainSettings));
BrotliTools.CompressFile(json, asset);
Console.WriteLine($"{asset}: {new FileInfo(asset).Length / 1024} KB, {new FileInfo(json).Length / 1024} KB unpacked");
File.Delete(json);
