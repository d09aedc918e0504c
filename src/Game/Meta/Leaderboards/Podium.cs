// The top three players on a podium, each with their flag.
using Orvel.Services.Leaderboards;

namespace Orvel.Meta.Leaderboards;

internal sealed class Podium
{
    public const float Height = 620;

    private const float StepWidth = 328;

    /// <summary>
    /// The index is the zero-based rank, as Show relies on. The winner stands in the middle on the
    /// highest step, second place 334 units to the left and third 334 to the right.
    /// </summary>
    private readonly Step[] _steps =
    [
        new(1, 0, 286, "tiger", 1.04f, new(0xFFFFD23E), new(0xFFF08A00), new(0xFF6B3000)),
        new(2, -StepWidth - 6, 244, "panda", 0.92f, new(0xFFD2DEFF), new(0xFF7C8FDB), new(0xFF2B3480)),
        new(3, StepWidth + 6, 216, "koala", 0.88f, new(0xFFFFA866), new(0xFFC95A28), new(0xFF5E2012)),
    ];

    /// <summary>
    /// Stands just above the middle step, which is 286 high, and shows while nobody holds first
    /// place.
    /// </summary>
    private readonly SceneObject _cup = Make.Drawing(Picture.Named("Leaderboards/cup"), 1.1f, "Cup").Bottom(296);
    private readonly Burst _confetti;

    /// <summary>
    /// The winner's step is added after the other two, so it is drawn over them where they meet;
    /// the confetti comes last, over everything.
    /// </summary>
    public Podium() => Object = new SceneObject("Podium") { Size = new Vector2(Units.CanvasWidth, Height) }.With(
        _steps[1].Object, _steps[2].Object, _steps[0].Object, _cup, Make.Sparkles(980, 340, 8).Top(0), Make.Confetti(60).At(0, 0).Out(out _confetti));

    public SceneObject Object { get; }

    /// <summary>Shows the top three players, with confetti if the player is among them.</summary>
    public void Show(IReadOnlyList<LeaderboardEntry> entries)
    {
        // The champions appear from third to first: the delay is 0 for rank 2, 0.1 seconds for
        // rank 1 and 0.2 for rank 0. A rank without an entry gives null, which empties its step.
        foreach ((int rank, Step step) in _steps.Index())
            step.Show(entries.FirstOrDefault(entry => entry.Rank == rank), 0.1f * (_steps.Length - 1 - rank));
        // The menu passes an empty list at the start of each refresh, which brings the cup back
        // until a winner is known.
        bool isEmpty = !entries.Any(static entry => entry.Rank == 0);
        Tween.Kill(_cup);
        _cup.ScaleTo(isEmpty ? 1 : 0, 0.2f).Ease(isEmpty ? Ease.OutBack : Ease.InBack).Real();
        // Ranks count from zero, so 0 to 2 are the podium. An empty list ends here, so clearing
        // the podium plays no confetti.
        if (!entries.Any(static entry => entry is { IsCurrentPlayer: true, Rank: >= 0 and < 3 }))
            return;
        _confetti.Play();
        Sounds.Play(Sounds.Success);
    }

    private sealed class Step
    {
        private const float Lip = 34;

        private readonly SceneObject _champion, _plate, _you;
        private readonly Label _name, _score;
        private readonly Image _flag;

        /// <summary>
        /// Builds the step once with its colours and sizes; Show later changes only the texts, the
        /// flag and what is visible.
        /// </summary>
        public Step(int place, float x, float height, string figure, float scale, Color metal, Color shade, Color dark)
        {
            SurfaceLook body = new()
            {
                Top = shade,
                Middle = metal,
                MiddleAt = 0.16f,
                Bottom = shade,
                Radius = 22,
                Rim = dark,
                RimWidth = 5,
                RimInset = 0,
                Shadow = 0.35f,
            };
            SurfaceLook lip = Look.Accent(metal).Surface with
            {
                Radius = 17,
                Depth = 6,
                Base = dark,
                Rim = dark,
                RimWidth = 4,
                RimInset = 0,
                Gloss = Gloss.Strip,
                GlossAlpha = 0.6f,
            };
            // The feet stand at height + 8, which is 12 units below the top of the object and so
            // on the lip, which is 34 high.
            _champion = Champion(figure, scale, place, out _flag).Bottom(height + 8, -8 * (place - 1));
            _you = Make.Badge(Text("LEADERBOARD.YOU")).Top(-10, -112);
            _plate = new SceneObject("Plate").Stretch().With(
                LeaderboardListItem.Line(36, Align.Center, out _name).Stretch(14, 8, 14, 52),
                Make.Text("", 36, Look.Bright, weight: 800).Stretch(0, 52, 0, 8).Out(out _score));
            // The number grows with the step: size 113 for first place, 92 for second and 78 for
            // third.
            SceneObject number = Make.Text(place.ToString(), 0.5f * (height - 60), weight: 800, outline: 6, outlineColor: dark);
            // The body reaches 30 units below the step, more than its corner radius of 22, so the
            // ranking's panel, which starts there and is drawn later, covers the round lower
            // corners.
            Object = new SceneObject($"Place{place}") { Size = new Vector2(StepWidth, height + 20) }.Bottom(0, x).With(
                Make.Box(body, 0, 0).Stretch(8, 20, 8, -30).With(Laurel(shade.Mix(dark, 0.35f), height - 150).Top(Lip - 6), number.Stretch(0, Lip - 8, 0, 152)),
                Make.Box(lip, StepWidth, Lip).Top(0),
                Make.Box(SurfaceLook.Plain(dark, 24), StepWidth - 44, 108).Bottom(14).With(_plate),
                _champion, _you);
        }

        public SceneObject Object { get; }

        /// <summary>
        /// Fills the step, or empties it for null: no champion, "? ? ?" as the name and only the
        /// gem as the score. The old flag can stay, because it is hidden with the champion.
        /// </summary>
        public void Show(LeaderboardEntry? entry, float delay)
        {
            Tween.Kill(_champion);
            _champion.Active = entry != null;
            _you.Active = entry is { IsCurrentPlayer: true };
            _name.Text = entry == null ? "? ? ?" : PlayerNames.ForDisplay(entry.PlayerName);
            _score.Text = LocalizationUtils.Gem + (entry == null ? "" : NumberUtils.ToAbbreviatedValue((long)entry.Score));
            if (entry == null)
                return;
            _flag.Picture = LeaderboardListItem.FlagOf(entry);
            // Set before the delayed tween starts, so the champion stays unseen until its turn.
            _champion.Scale = Vector2.Zero;
            _champion.ScaleTo(1, 0.35f).Ease(Ease.OutBack).Delay(delay).Real();
        }

        /// <summary>
        /// The size follows the step: the first is 286 high, which gives a height of 136 and a
        /// width of about 286, within the step's 328.
        /// </summary>
        private static SceneObject Laurel(Color color, float height) => new("Laurel")
        {
            Size = new Vector2(2.1f * height, height - 4),
            Components = { new Image(Picture.Named("Leaderboards/laurel")) { Color = color } },
        };

        /// <summary>
        /// Each level of objects has its own motion, so that none overwrites another: Show scales
        /// the champion, Hop moves the body and paw, and the pole swings within the tilted paw.
        /// </summary>
        private static SceneObject Champion(string figure, float scale, int place, out Image flag)
        {
            // The flagpole is drawn before the body, so that the paw seems to hold it.
            SceneObject pole = new SceneObject("Pole") { Size = new Vector2(11, 170) * scale }.With(
                Make.Box(SurfaceLook.Plain(new(0xFFFFE9C7), 5) with { Rim = new(0xFF8A4A00), RimWidth = 2, RimInset = 0 }, 0, 0).Stretch(),
                Make.Drawing(Flags.Of(null), 0.72f * scale, "Flag").Top(6, 47 * scale).Out(out flag));
            SceneObject body = Make.Drawing(Picture.Named($"Leaderboards/{figure}"), scale);
            // The tilt is -7, -11 or -15 by place, and the swing's last argument differs too, so
            // the flags do not move as one.
            SceneObject paw = new SceneObject("Paw") { Rotation = -3 - 4 * place }
                .At(96 * scale, -12 * scale)
                .With(pole.Swinging(new Vector2(0.5f, 0.18f), 5, 0.7f + 0.13f * place));
            // The pivot at the bottom centre makes the champion grow up from its feet.
            return new SceneObject("Champion") { Size = body.Size, Pivot = new Vector2(0.5f, 0) }.With(
                new SceneObject("Hop") { Components = { new Hop(place) } }.With(paw, body));
        }
    }

    // Makes a champion jump for joy every few seconds, each place at a different time.
    private sealed class Hop(int place) : Component
    {
        protected override void OnUpdate()
        {
            // Each cycle lasts 2.4 seconds and places are 0.8 apart, a third of it. The value is
            // below 1 only in the first 0.42 seconds, which is the jump.
            float inAir = (float)((Time.Real + 0.8 * place) % 2.4) / 0.42f;
            // The path is a parabola that starts and ends at 0 and peaks halfway at 88 * 0.5 * 0.5
            // = 22 units.
            Object.Position = new Vector2(0, inAir < 1 ? 88 * inAir * (1 - inAir) : 0);
        }
    }
}
