// The simulated players of a leaderboard, new in each season.
namespace Orvel.Platform;

internal static class Rivals
{
    // Rivals start as if they had played for this fraction of the season already, so that a few points don't win first place.
    private const double HeadStart = 0.04;

    private static readonly string[] s_first =
        [
            "Lucky", "Golden", "Turbo", "Cosmic", "Sly", "Mighty", "Neon", "Jolly", "Royal", "Wild",
            "Frosty", "Dizzy", "Captain", "Tiny", "Velvet", "Rapid", "Misty", "Salty", "Ruby", "Zen",
        ];

    private static readonly string[] s_second =
        [
            "Panda", "Comet", "Mango", "Tiger", "Pixel", "Koala", "Waffle", "Falcon", "Ninja", "Cactus",
            "Lemur", "Pepper", "Yeti", "Gecko", "Noodle", "Raven", "Bison", "Peach", "Moose", "Squid",
        ];

    private static readonly string[] s_people =
        [
            "Mia", "Noah", "Aiko", "Mateo", "Zara", "Lukas", "Priya", "Omar", "Ines", "Kofi",
            "Elif", "Sven", "Lucia", "Jin", "Amara", "Teo", "Freya", "Ravi", "Nina", "Diego",
        ];

    private static readonly string[] s_countries =
        ("ar at au be br ca ch cl cn co cz de dk eg es fi fr gb gh gr hu id ie " +
         "in it jm jp kr ma mx my ng nl no nz pe ph pl pt ro se sg th tr ua us vn za").Split(' ');

    /// <param name="season">The same name always gives the same rivals.</param>
    /// <param name="elapsed">Elapsed part of the season, 0 to 1.</param>
    public static IEnumerable<ScoreRecord> Create(string season, int count, double elapsed)
    {
        var random = new Random(season.Aggregate(17, static (hash, letter) => unchecked(31 * hash + letter)));
        HashSet<string> names = [];
        for (int i = 0; i < count; i++)
        {
            string name = Name(random);
            while (!names.Add(name))
                name += random.Next(10);
            double final = 400_000 / Math.Pow(i + 2, 1.05) * (0.9 + 0.2 * random.NextDouble()) - 2500;
            // Some rivals collect their points early in the season and others late, so that they overtake each other.
            double pace = 0.8 + 0.4 * random.NextDouble();
            double score = Math.Round(final * Math.Pow(HeadStart + (1 - HeadStart) * elapsed, pace));
            yield return new ScoreRecord($"rival-{i}", $"{name}#{1000 + i}", 0, score, Time.UtcNow, $$"""{"flag":"{{Any(random, s_countries)}}"}""");
        }
    }

    private static string Name(Random random) => random.Next(4) switch
    {
        0 => $"{Any(random, s_people)}_{random.Next(7, 100)}",
        1 => Any(random, s_first) + Any(random, s_people),
        _ => Any(random, s_first) + Any(random, s_second),
    };

    private static string Any(Random random, string[] words) => words[random.Next(words.Length)];
}
