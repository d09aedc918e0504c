// Draws any screen of the program to a PNG file, without a window.
using System.Globalization;
using Orvel;
using Orvel.App;
using Orvel.Engine.Hosting;
using Orvel.Foundation;
using Orvel.Pages;
using Orvel.Players;
using Orvel.Shots;
using Orvel.Ui;

// Treats the command line as a script: the first argument picks a gallery page or games, and the
// rest becomes a queue from which Do takes steps, and Word and Number their operands. RunSteps
// replays the script in a new host for each game. The variables `host`, `steps`, `shown` and
// `visitor` belong to the current run, while `sheets` outlives the hosts and gathers pictures by
// file name until the end.
const string Help = """
    Draws a gallery page, a game, or all games on one sheet:
      dotnet run --project tools/Shots -- PAGE|GAME|all [--size 1080x1920] [--tutorials] [steps ...] out.png

    A game's tutorials are skipped unless --tutorials is given. Steps run in the order given:
      --after SECONDS         waits
      --tap NAME              taps an object by its name or path ("Popup/Close")
      --drag NAME X Y         drags an object by this far, in canvas units (y points up)
      --key NAME              presses a key ("Space", "Escape")
      --menu TYPE             opens a menu of the game
      --type TEXT             types into the text field tapped before
      --play ROUNDS           plays whole rounds of a game
      --begin                 plays until the next round is drawn
      --shot FILE             draws a picture in between; pictures for the same file are placed side by side
      --strip N SECONDS FILE  draws N pictures over this time, side by side in one file
      --tree                  prints the scene's active objects

      ... -- all --after 3 sheet.png
      ... -- plinko --begin --strip 8 2.5 strip.png
    """;

if (args.Length < 2 || args[0].StartsWith('-'))
    return Fail(Help + Known());
int width = 1080;
int height = 1920;
// Read ahead of the other steps, as each host is created with this size.
int sizeAt = Array.IndexOf(args, "--size");
if (sizeAt > 0 && !TryReadSize(args.ElementAtOrDefault(sizeAt + 1)))
    return Fail("A size is written as 1080x1920.");

bool isPage = Gallery.Pages.Contains(args[0], StringComparer.OrdinalIgnoreCase);
OrvelApp[] apps =
[
    .. GameStart.Apps.Where(app => args[0] == "all" || args[0].Equals(app.ToString(), StringComparison.OrdinalIgnoreCase)),
];
if (!isPage && apps.Length == 0)
    return Fail($"There is no \"{args[0]}\"." + Known());

Dictionary<string, Sheet> sheets = [];
HeadlessHost host = null!;
Queue<string> steps = [];
string shown = "";
Lazy<Visitor> visitor = null!;
try
{
    // A page wins over a game of the same name. Logged errors don't stop the remaining games, but
    // they make the exit code 1.
    int errors = isPage
        ? RunSteps(args[0], () => Gallery.Show(args[0]))
        : apps.Sum(app => RunSteps(app.ToString(), () => Build(app)));
    return errors == 0 ? 0 : 1;
}
catch (Exception error) when (error is InvalidOperationException or TimeoutException or FormatException or ArgumentException)
{
    return Fail($"{shown}: {error.Message}");
}
finally
{
    // Runs after a failed step too, so the pictures drawn before it are still saved.
    foreach ((string file, Sheet sheet) in sheets)
        sheet.Save(file);
}

// Writes straight into the shared width and height. "1080" fails for want of a second part, and
// "1080x0" parses but is refused by the minimum.
bool TryReadSize(string? text) => text?.Split('x') is [var across, var down]
    && int.TryParse(across, out width)
    && int.TryParse(down, out height)
    && Math.Min(width, height) > 0;

void Build(OrvelApp app)
{
    GameStart.Build(app);
    if (!args.Contains("--tutorials"))
        Visitor.SkipTutorials();
}

// Runs the steps from the command line, and returns the number of logged errors.
int RunSteps(string name, Action build)
{
    shown = name;
    // Each run needs its own queue, because the steps are used up as they run.
    steps = new(args[1..]);
    // Created by the first --play or --begin, when the host already exists. Runs without these
    // steps don't read the configuration here.
    visitor = new(static () => new Visitor(GameConfigs.Instance.OrvelApp));
    using (host = new HeadlessHost(build, width: width, height: height))
    {
        host.Step();
        while (steps.TryDequeue(out string? step))
            Do(step);
        return host.Errors.Count;
    }
}

void Do(string step)
{
    switch (step)
    {
        // The size is already in use. Its value must still leave the queue, or "1080x1920" would
        // be taken for an output file.
        case "--size": Word(); break;
        case "--tutorials": break;
        case "--after": host.Step(Number()); break;
        case "--tap": host.Tap(Word()); break;
        // Arguments are evaluated from left to right, so the name, X and Y leave the queue in the
        // order they were typed.
        case "--drag": host.Drag(Word(), new Vector2(Number(), Number())); break;
        case "--key": host.PressKey(Word()); break;
        case "--type": host.Type(Word()); break;
        case "--menu":
            // Navigates only once the current menu is neither None nor Boot. The menu's name is
            // case-sensitive, and an unknown one ends the program through the ArgumentException.
            host.StepUntil(static () => MenuManager.Service.CurrentMenu is not (MenuType.None or MenuType.Boot));
            MenuManager.Navigate(Enum.Parse<MenuType>(Word()));
            host.Step(0.6);
            break;
        case "--play": visitor.Value.Play(host, (int)Number()); break;
        case "--begin": visitor.Value.Begin(host); break;
        case "--tree": Print(Scene.Root, 0); break;
        case "--shot": Draw(Word()); break;
        case "--strip": DrawStrip((int)Number(), Number(), Word()); break;
        default:
            // A bare word is an output file, so "out.png" does the same as "--shot out.png".
            // Negative operands such as -50 don't get here, as their step has already taken them.
            if (step.StartsWith('-'))
                throw new FormatException($"Unknown step: {step}\n{Help}");
            Draw(step);
            break;
    }
}

string Word() => steps.TryDequeue(out string? word) ? word : throw new FormatException($"The last step is not complete.\n{Help}");

float Number() => float.Parse(Word(), CultureInfo.InvariantCulture);

void Draw(string file)
{
    var picture = new SKBitmap(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
    host.Draw(picture);
    // Keeps a sheet that already exists, which is how the games of "all" end up together in one
    // file.
    sheets.TryAdd(file, new Sheet());
    sheets[file].Add(picture, $"{shown}, {Time.Real:0.00} s");
}

void DrawStrip(int count, float seconds, string file)
{
    double start = Time.Real;
    for (int i = 0; i < count; i++)
    {
        // Steps to a time counted from the start, so that small deviations don't add up. With 8
        // pictures over 2.5 s, they are due at 0, 0.36, 0.71 and so on up to 2.5 s. A count of 1
        // would divide by zero without the Max.
        host.Step(start + seconds * i / Math.Max(1, count - 1) - Time.Real);
        Draw(file);
    }
}

static void Print(SceneObject node, int depth)
{
    // Leaves out the children of an inactive object as well.
    if (!node.Active)
        return;
    Rect rect = node.WorldRect;
    string components = string.Join(" ", node.Components.Select(static component => component.GetType().Name));
    Console.WriteLine($"{new string(' ', 2 * depth)}{node.Name}  {rect.X:0},{rect.Y:0} {node.Width:0} x {node.Height:0}  {components}");
    foreach (SceneObject child in node.Children)
        Print(child, depth + 1);
}

static string Known() => $"\nPages: {string.Join(" ", Gallery.Pages)}\nGames: {string.Join(" ", GameStart.Apps)}";

static int Fail(string text)
{
    Console.Error.WriteLine(text);
    return 1;
}
