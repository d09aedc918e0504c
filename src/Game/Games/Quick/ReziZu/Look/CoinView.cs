// A thick coin that spins on a jet of water.
namespace Orvel.Games.Quick.ReziZu;

public sealed class CoinView : Component
{
    private const float Radius = 206, Thickness = 58, TossHeight = 84, RestSeconds = 0.8f;

    private static readonly SKPaint s_paint = new() { IsAntialias = true, StrokeCap = SKStrokeCap.Round };
    private static readonly Picture s_halo = Art.Light("rezi-zu-halo", [0, 0.62f, 1], 0xFFFFF2A0, 0xC0FFE066, 0x00FFD84D);

    private SceneObject _coinModel = null!, _heads = null!, _tails = null!;
    private SceneObject _halo = null!, _cross = null!;
    private Painter _edge = null!, _light = null!;
    private Burst _sparks = null!;
    private Tween? _spinTween;
    private float _idleSpeed, _landedAngle, _lift, _rock;
    private float _sinceVerdict = float.MaxValue;

    /// <summary>In degrees: tails faces the player at 0, heads at 180.</summary>
    public float Angle { get; private set; }

    public bool ShowsHeads => Cos < 0;

    /// <summary>Point where the fountain's jet touches the coin, in the parent's coordinates.</summary>
    public Vector2 Foot => Object.Position + Object.Scale * new Vector2(0, _coinModel.Position.Y - Radius);

    private float Cos => MathF.Cos(float.DegreesToRadians(Angle + _rock));

    /// <summary>Horizontal distance of the front face from the coin's centre, which makes the coin look thick.</summary>
    private float Shift => Thickness / 2 * MathF.Sin(float.DegreesToRadians(Angle + _rock)) * (ShowsHeads ? -1 : 1);

    public static Picture Face(bool isHead) => Square.Drawing(isHead ? "heads" : "tails");

    public static string NameOf(bool isHead) => Text(isHead ? "REZI_ZU.HEADS" : "REZI_ZU.TAILS");

    public static SceneObject Build()
    {
        var coin = new CoinView
        {
            _heads = Make.Drawing(Face(isHead: true)),
            _tails = Make.Drawing(Face(isHead: false)),
            _halo = Make.Drawing(s_halo, 6.4f),
        };
        coin._edge = new Painter(coin.PaintEdge);
        coin._light = new Painter(coin.PaintLight);
        coin._sparks = new Burst
        {
            Picture = Square.Drawing("glint"), Colors = [SKColors.White], Count = 18, Size = (40, 84), Life = (0.5f, 0.9f),
            Speed = (700, 1100), Spread = 360,
        };
        coin._cross = Make.Box(Look.Danger.Surface with { Radius = 100 }, 130, 130).At(140, -140).With(Make.Icon("close", 84).At(0, 4));
        coin._halo.Active = coin._cross.Active = false;
        coin._coinModel = new SceneObject("Model").With(
            coin._halo,
            new SceneObject("Sparks").With(coin._sparks),
            Sheet(coin._edge),
            coin._heads,
            coin._tails,
            Sheet(coin._light),
            coin._cross);
        return new SceneObject("Coin").With(coin._coinModel).With(coin);

        static SceneObject Sheet(Painter painter) => new SceneObject("Paint") { Size = new Vector2(2 * Radius) }.With(painter);
    }

    public void StartIdle(float degreesPerSecond)
    {
        Stop();
        _idleSpeed = degreesPerSecond;
    }

    /// <summary>Turns the idle coin on to the side on which it last landed.</summary>
    public void Rest()
    {
        Stop();
        float from = Angle % 360;
        float to = from > _landedAngle ? _landedAngle + 360 : _landedAngle;
        _spinTween = Tween.Value(from, to, RestSeconds, TurnTo).Ease(Ease.OutCubic).For(this);
    }

    /// <summary>Spins the coin through several full turns until the resulting side is in front.</summary>
    public Tween Spin(CoinSpinData data)
    {
        Stop();
        float from = Angle % 360;
        _landedAngle = 180 * data.ResultIndex;
        float to = _landedAngle + 360 * data.Loops;
        Angle = from;
        return _spinTween = new Sequence()
            .Append(Tween.Value(from, to, data.Duration, TurnTo).Ease(Ease.InOutQuart))
            .Insert(0, Tween.Value(0f, 1f, data.Duration, Fly).Ease(Ease.Linear))
            .For(this);
    }

    /// <summary>Rocks the coin to rest, and marks it as won or wrong.</summary>
    /// <param name="isWon">True if the whole toss is won: the coin glows.</param>
    /// <param name="isWrong">True if this coin shows the side that the player didn't call: it gets a cross.</param>
    public void ShowVerdict(bool isWon, bool isWrong)
    {
        _sinceVerdict = 0;
        _halo.Active = isWon;
        _cross.Active = isWrong;
        if (isWon)
            _sparks.Play();
        if (isWrong)
            _cross.ScaleTo(1, 0.25f).From(Vector2.Zero).Ease(Ease.OutBack);
    }

    public void ResetRotation()
    {
        Stop();
        Angle = 0;
        _lift = 0;
    }

    // Runs after the tweens, so that the coin's faces aren't one frame behind its edge.
    protected override void OnLateUpdate()
    {
        if (_spinTween == null)
        {
            Angle = (Angle + _idleSpeed * Time.Delta) % 360;
            _lift *= MathF.Exp(-8 * Time.Delta);
        }
        _sinceVerdict = Math.Min(10, _sinceVerdict + Time.Delta);
        float settling = MathF.Exp(-5 * _sinceVerdict) * MathF.Sin(15 * _sinceVerdict);
        _rock = 24 * settling;
        _halo.Alpha = Math.Min(1, 6 * _sinceVerdict);
        float bob = 5 * MathF.Sin((float)(Time.Game * 2.4 % Math.Tau) + Object.Position.X);
        _coinModel.Position = new Vector2(0, (_lift - 22 * settling + bob) / Math.Max(0.6f, Object.Scale.Y));

        SceneObject front = ShowsHeads ? _heads : _tails;
        _heads.Active = ShowsHeads;
        _tails.Active = !ShowsHeads;
        front.TurnY = float.RadiansToDegrees(MathF.Acos(Math.Abs(Cos)));
        front.Position = new Vector2(Shift, 0);
        _edge.Invalidate();
        _light.Invalidate();
    }

    private void Stop()
    {
        _spinTween?.Kill();
        _spinTween = null;
        _idleSpeed = 0;
        _halo.Active = _cross.Active = false;
    }

    private void TurnTo(float angle)
    {
        bool showedHeads = ShowsHeads;
        Angle = angle;
        // If several coins spin together, let only one of them sound.
        if (showedHeads != ShowsHeads && Object.Position.X is < 1 and > -Radius)
            Sounds.Play(ReziZuSounds.Turn, ShowsHeads ? 1 : Sounds.Step(2), 0.4f);
    }

    // Moves the coin up and down during a toss, starting with a short dip.
    private void Fly(float time) => _lift = time switch
    {
        < 0.14f => -26 * MathF.Sin(time / 0.14f * MathF.PI),
        < 0.45f => TossHeight * MathF.Sin((time - 0.14f) / 0.31f * MathF.PI / 2),
        _ => TossHeight * (1 - MathF.Pow((time - 0.45f) / 0.55f, 5)),
    };

    private void PaintEdge(SKCanvas canvas, float width, float height)
    {
        float shift = Shift;
        float halfThickness = Math.Abs(shift);
        float halfWidth = Radius * Math.Abs(Cos);
        float back = -Math.Sign(shift);
        canvas.Translate(width / 2, height / 2);
        PaintRim(new Color(0xFF6B3600), halfWidth + 4, Radius + 4, halfThickness + 1);
        PaintRim(new Color(0xFFD98E14), Math.Max(0, halfWidth - 3), Radius - 3, Math.Max(0, halfThickness - 1));
        if (halfThickness < 2)
            return;
        // Grooves of the milled edge, lit from above.
        for (int i = 1; i < 30; i++)
        {
            (float sin, float cos) = MathF.SinCos(i * MathF.PI / 30);
            float x = back * (halfWidth - 3) * sin;
            float y = -(Radius - 5) * cos;
            s_paint.StrokeWidth = 3 + 7 * sin;
            Color metal = i < 11
                ? new Color(0xFFFFD84D).Mix(new(0xFFFFFBE0), i / 11f)
                : new Color(0xFFFFF2A8).Mix(new(0xFF8F4E00), (i - 11) / 17f);
            canvas.Line(x - back * halfThickness * 0.8f, y, x + back * Math.Max(0, halfThickness - 7), y, metal, 3 + 7 * sin);
        }

        void PaintRim(Color color, float radiusX, float radiusY, float extension)
        {
            s_paint.Color = color;
            canvas.DrawRoundRect(
                -extension - radiusX, -radiusY, 2 * (extension + radiusX), 2 * radiusY,
                Math.Max(4, radiusX), radiusX < 4 ? 4 : radiusY, s_paint);
        }
    }

    // A gleam or a shadow, depending on how the coin is turned.
    private void PaintLight(SKCanvas canvas, float width, float height)
    {
        float shift = Shift;
        float away = shift / (Thickness / 2);
        float gleam = 2.4f * (away + 0.45f);
        canvas.Translate(width / 2 + shift, height / 2);
        canvas.Scale(Math.Max(0.001f, Math.Abs(Cos)), 1);
        if (away > 0.1f)
            canvas.Disc(0, 0, Radius, new Color(ShowsHeads ? 0xFF9A4200 : 0xFF27408B).Fade(0.36f * away * away * away));
        if (Math.Abs(gleam) >= 0.9f)
            return;
        float x = gleam * Radius;
        float halfLength = MathF.Sqrt(Math.Max(0, Radius * Radius - MathF.Pow(Math.Abs(x) + 10, 2))) - 34;
        canvas.RotateDegrees(28);
        s_paint.Color = SKColors.White.Fade(0.45f * (0.9f - Math.Abs(gleam)));
        s_paint.StrokeWidth = 56;
        canvas.DrawLine(x, -halfLength, x, halfLength, s_paint);
    }
}
