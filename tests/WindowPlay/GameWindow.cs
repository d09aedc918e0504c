// Sends real mouse and keyboard input to the game's window on an X11 desktop.
using System.Diagnostics;

namespace Orvel.WindowPlay;

/// <summary>
/// Sends input to the focused window by running xdotool and python3 as child processes. Find asks
/// xdotool once for the window's id and size, Make turns a move into one xdotool command, and Close
/// passes the id to a script. The size isn't read again, so an instance holds for one window size.
/// A nonzero exit code makes Find return null, but Make and Close throw.
/// </summary>
internal sealed class GameWindow(string id, Vector2 size)
{
    /// <summary>Finds the game's window. Null until it has the keyboard focus.</summary>
    public static GameWindow? Find()
    {
        if (Run("xdotool", "getactivewindow getwindowgeometry --shell") is not { } answer)
            return null;
        Dictionary<string, string> values = answer.Split('\n', StringSplitOptions.RemoveEmptyEntries)
            .Select(static line => line.Split('='))
            .ToDictionary(static pair => pair[0], static pair => pair[1]);
        return new GameWindow(values["WINDOW"], new Vector2(int.Parse(values["WIDTH"]), int.Parse(values["HEIGHT"])));
    }

    public void Make(Move move) => Require("xdotool", move switch
    {
        { Key: { } key } => $"key {key}",
        { IsDrag: true } => $"{To(move.From)} mousedown 1 {To((move.From + move.To) / 2)} {To(move.To)} mouseup 1",
        _ => $"{To(move.From)} mousedown 1 mouseup 1",
    });

    public void Close() => Require("python3", $"\"{Path.Combine(AppContext.BaseDirectory, "close-window")}\" {id}");

    private string To(Vector2 point)
    {
        // Scene points count from the centre with y upwards, pixels from the top left. In an
        // 800x600 window with a root height of 1200, (100, 200) becomes pixel (450, 200).
        Vector2 pixel = size / 2 + point * new Vector2(1, -1) * size.Y / Scene.Root.Height;
        return $"mousemove --window {id} {pixel.X:0} {pixel.Y:0}";
    }

    private static void Require(string program, string arguments) =>
        _ = Run(program, arguments) ?? throw new InvalidOperationException($"\"{program} {arguments}\" failed.");

    private static string? Run(string program, string arguments)
    {
        var start = new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true, RedirectStandardError = true };
        using Process process = Process.Start(start)!;
        // Reads before waiting, because a full pipe would block the program and it would never
        // exit.
        string answer = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return process.ExitCode == 0 ? answer : null;
    }
}
