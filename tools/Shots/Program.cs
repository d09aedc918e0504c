// Draws a page of the gallery or a screen of a game to a PNG file, without a window.
using System.Diagnostics;
using System.Globalization;
using Orvel.Pages;
using Orvel;
using Orvel.App;
using Orvel.Engine.Hosting;
using Orvel.Ui;

const string Help = """
    Draws a gallery page or a game to a file:
      dotnet run --project tools/Shots -- PAGE|GAME [--size 1080x1920] [steps ...] out.png

    Steps run in the order given:
      --after SECONDS     lets time pass
      --tap NAME          taps an object by its name or path ("Popup/Close")
      --drag NAME X Y     drags an object by canvas units, y up
      --key NAME          presses a key ("Space", "Escape")
      --menu TYPE         opens a menu of the game
      --type TEXT         types into the field that was tapped
      --shot FILE         draws a picture in between
      --tree              prints the scene's active objects
    """;

string[] arguments = args;
int at = 0;
if (arguments.Length < 2 || arguments[0].StartsWith('-'))
    return Fail(Help + Known());
string page = arguments[at++];
(int width, int height) = (1080, 1920);
int sizeAt = Array.IndexOf(arguments, "--size");
if (sizeAt > 0 && !(arguments.ElementAtOrDefault(sizeAt + 1)?.Split('x') is [var across, var down] && int.TryParse(across, out width) && int.TryParse(down, out height) && Math.Min(width, height) > 0))
    return Fail("A size is written as 1080x1920.");

Action build;
if (Gallery.Pages.Contains(page, StringComparer.OrdinalIgnoreCase))
    build = () => Gallery.Show(page);
else if (Enum.TryParse(page, ignoreCase: true, out OrvelApp app) && Enum.IsDefined(app))
    build = () => GameStart.Build(app);
else
    return Fail($"There is no \"{page}\"." + Known());

var clock = Stopwatch.StartNew();
using var host = new HeadlessHost(build, width: width, height: height);
host.Step();
try
{
    while (at < arguments.Length)
        Do(arguments[at++]);
}
catch (Exception error) when (error is InvalidOperationException or TimeoutException or FormatException or ArgumentException or IndexOutOfRangeException)
{
    return Fail(error.Message);
}
return host.Errors.Count == 0 ? 0 : 1;

void Do(string step)
{
    switch (step)
    {
        case "--size": at++; break;
        case "--after": host.Step(Number()); break;
        case "--tap": host.Tap(arguments[at++]); break;
        case "--drag": host.Drag(arguments[at++], new Vector2(Number(), Number())); break;
        case "--key": host.PressKey(arguments[at++]); break;
        case "--type": host.Type(arguments[at++]); break;
        case "--menu":
            MenuManager.Navigate(Enum.Parse<Orvel.Foundation.MenuType>(arguments[at++]));
            host.Step(0.6);
            break;
        case "--tree": Print(Scene.Root, 0); break;
        case "--shot": Draw(arguments[at++]); break;
        default:
            if (step.StartsWith('-'))
                throw new FormatException($"What is {step}?\n{Help}");
            Draw(step);
            break;
    }
}

float Number() => float.Parse(arguments[at++], CultureInfo.InvariantCulture);

void Draw(string file)
{
    host.Draw(file, width, height);
    Console.WriteLine($"{file}: {width} x {height}, {Time.Real:0.00} s into the game, {clock.Elapsed.TotalSeconds:0.0} s");
}

static void Print(SceneObject one, int depth)
{
    if (!one.Active)
        return;
    Console.WriteLine($"{new string(' ', 2 * depth)}{one.Name}  {one.WorldRect.X:0},{one.WorldRect.Y:0} {one.Width:0} x {one.Height:0}  {string.Join(" ", one.Components.Select(static component => component.GetType().Name))}");
    foreach (SceneObject child in one.Children)
        Print(child, depth + 1);
}

static string Known() => $"\nPages: {string.Join(" ", Gallery.Pages)}\nGames: {string.Join(" ", Enum.GetNames<OrvelApp>())}";

static int Fail(string text)
{
    Console.Error.WriteLine(text);
    return 1;
}
