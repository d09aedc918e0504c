// A heavy coin that rides on a jet of water and turns about its upright axis: two faces, and a milled edge between them.
namespace Orvel.Games.Quick.ReziZu;

public sealed class CoinView : Component
{
    private const float Radius = 206, Thickness = 58, TossHeight = 84;

    private static readonly SKPaint s_paint = new() { IsAntialias = true, StrokeCap = SKStrokeCap.Round };
    private static readonly Picture s_halo = Art.Light("rezi-zu-halo", [0, 0.62f, 1], 0xFFFFF2A0, 0xC0FFE066, 0x00FFD84D);

    private SceneObject _coinModel = null!, _heads = null!, _tails = null!, _halo = null!, _cross = null!;
    private Painter _edge = null!, _light = null!;
    private Burst _sparks = null!;
    private Tween? _spinTween;
    private float _idleSpeed, _lift, _rock, _sinceVerdict = float.MaxValue;

    /// <summary>In degrees: tails is in front at 0, heads at 180.</summary>
    public float Angle { get; private set; }

    public bool ShowsHeads => Cos < 0;

    /// <summary>The coin's lowest point in its parent, where the jet meets it.</summary>
    public Vector2 Foot => Object.Position + Object.Scale * new Vector2(0, _coinModel.Position.Y - Radius);

    private float Cos => MathF.Cos(float.DegreesToRadians(Angle + _rock));

    /// <summary>How far the face in front stands beside the axis.</summary>
    private float Shift => Thickness / 2 * MathF.Sin(float.DegreesToRadians(Angle + _rock)) * (ShowsHeads ? -1 : 1);

    public static Picture Face(bool isHead) => Square.Drawing(isHead ? "heads" : "tails");

    public static string NameOf(bool isHead) => Text(isHead ? "REZI_ZU.HEADS" : "REZI_ZU.TAILS");

    public static SceneObject Build()
    {
        var coin = new CoinView { _heads = Make.Drawing(Face(true)), _tails = Make.Drawing(Face(false)), _halo = Make.Drawing(s_halo, 6.4f) };
        (coin._edge, coin._light) = (new Painter(coin.PaintEdge), new Painter(coin.PaintLight));
        coin._sparks = new Burst { Picture = Square.Drawing("glint"), Count = 18, Speed = (700, 1100), Spread = 360, Size = (40, 84), Colors = [SKColors.White], Life = (0.5f, 0.9f) };
        coin._cross = Make.Box(Look.Danger.Surface with { Radius = 100 }, 130, 130).At(140, -140).With(Make.Icon("close", 84).At(0, 4));
        coin._halo.Active = coin._cross.Active = false;
        coin._coinModel = new SceneObject("Model").With(coin._halo, new SceneObject("Sparks").With(coin._sparks), Sheet(coin._edge), coin._heads, coin._tails, Sheet(coin._light), coin._cross);
        return new SceneObject("Coin").With(coin._coinModel).With(coin);

        static SceneObject Sheet(Painter painter) => new SceneObject("Paint") { Size = new Vector2(2 * Radius) }.With(painter);
    }

    public void StartIdle(float degreesPerSecond)
    {
        Stop();
        _idleSpeed = degreesPerSecond;
    }

    /// <summary>From where it stands, through the whole turns, onto its side.</summary>
    public Tween Spin(CoinSpinData data)
    {
        Stop();
        float from = Angle % 360, to = 180 * data.ResultIndex + 360 * data.Loops;
        Angle = from;
        return _spinTween = new Sequence()
            .Append(Tween.Value(from, to, data.Duration, TurnTo).Ease(Ease.InOutQuart))
            .Insert(0, Tween.Value(0f, 1f, data.Duration, Fly).Ease(Ease.Linear))
            .For(this);
    }

    /// <summary>It rocks to rest, and shines if the toss is won, and is crossed out if it has lost it.</summary>
    public void ShowVerdict(bool isWon, bool isWrong)
    {
        _sinceVerdict = 0;
        (_halo.Active, _cross.Active) = (isWon, isWrong);
        if (isWon)
            _sparks.Play();
        if (isWrong)
            _cross.ScaleTo(1, 0.25f).From(Vector2.Zero).Ease(Ease.OutBack);
    }

    public void ResetRotation()
    {
        Stop();
        (Angle, _lift) = (0, 0);
    }

    // Behind the tweens, or the face would be a frame behind its edge.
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
        _coinModel.Position = new Vector2(0, (_lift - 22 * settling + 5 * MathF.Sin((float)(Time.Game * 2.4 % Math.Tau) + Object.Position.X)) / Math.Max(0.6f, Object.Scale.Y));

        SceneObject front = ShowsHeads ? _heads : _tails;
        (_heads.Active, _tails.Active) = (ShowsHeads, !ShowsHeads);
        (front.TurnY, front.Position) = (float.RadiansToDegrees(MathF.Acos(Math.Abs(Cos))), new Vector2(Shift, 0));
        _edge.Changed();
        _light.Changed();
    }

    private void Stop()
    {
        _spinTween?.Kill();
        (_spinTween, _idleSpeed) = (null, 0);
        _halo.Active = _cross.Active = false;
    }

    // Each face of the coin nearest the middle is heard as it comes round, so the ear follows how it slows.
    private void TurnTo(float angle)
    {
        bool showedHeads = ShowsHeads;
        Angle = angle;
        if (showedHeads != ShowsHeads && Object.Position.X is < 1 and > -Radius)
            Sounds.Play(ReziZuSounds.Turn, ShowsHeads ? 1 : Sounds.Step(2), 0.4f);
    }

    // It dips, is thrown up, hangs through its last turn and drops.
    private void Fly(float time) => _lift = time switch
    {
        < 0.14f => -26 * MathF.Sin(time / 0.14f * MathF.PI),
        < 0.45f => TossHeight * MathF.Sin((time - 0.14f) / 0.31f * MathF.PI / 2),
        _ => TossHeight * (1 - MathF.Pow((time - 0.45f) / 0.55f, 5)),
    };

    private void PaintEdge(SKCanvas canvas, float width, float height)
    {
        float shift = Shift, half = Math.Abs(shift), across = Radius * Math.Abs(Cos), back = -Math.Sign(shift);
        canvas.Translate(width / 2, height / 2);
        Band(new Color(0xFF6B3600), across + 4, Radius + 4, half + 1);
        Band(new Color(0xFFD98E14), Math.Max(0, across - 3), Radius - 3, Math.Max(0, half - 1));
        if (half < 2)
            return;
        // The milling, from the light on top to the shade below.
        for (int i = 1; i < 30; i++)
        {
            (float sin, float cos) = MathF.SinCos(i * MathF.PI / 30);
            float x = back * (across - 3) * sin, y = -(Radius - 5) * cos;
            s_paint.StrokeWidth = 3 + 7 * sin;
            Color metal = i < 11 ? new Color(0xFFFFD84D).Mix(new(0xFFFFFBE0), i / 11f) : new Color(0xFFFFF2A8).Mix(new(0xFF8F4E00), (i - 11) / 17f);
            canvas.Line(x - back * half * 0.8f, y, x + back * Math.Max(0, half - 7), y, metal, 3 + 7 * sin);
        }

        void Band(Color color, float wide, float high, float reach)
        {
            s_paint.Color = color;
            canvas.DrawRoundRect(-reach - wide, -high, 2 * (reach + wide), 2 * high, Math.Max(4, wide), wide < 4 ? 4 : high, s_paint);
        }
    }

    // The face darkens as it turns from the light, and a gleam crosses it as it turns towards it.
    private void PaintLight(SKCanvas canvas, float width, float height)
    {
        float shift = Shift, away = shift / (Thickness / 2), gleam = 2.4f * (away + 0.45f);
        canvas.Translate(width / 2 + shift, height / 2);
        canvas.Scale(Math.Max(0.001f, Math.Abs(Cos)), 1);
        if (away > 0.1f)
            canvas.Disc(0, 0, Radius, new Color(ShowsHeads ? 0xFF9A4200 : 0xFF27408B).Fade(0.36f * away * away * away));
        if (Math.Abs(gleam) >= 0.9f)
            return;
        float x = gleam * Radius;
        float reach = MathF.Sqrt(Math.Max(0, Radius * Radius - MathF.Pow(Math.Abs(x) + 10, 2))) - 34;
        canvas.RotateDegrees(28);
        (s_paint.Color, s_paint.StrokeWidth) = (SKColors.White.Fade(0.45f * (0.9f - Math.Abs(gleam))), 56);
        canvas.DrawLine(x, -reach, x, reach, s_paint);
    }
}
