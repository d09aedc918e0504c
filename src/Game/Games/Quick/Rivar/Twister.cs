// The reel, which stops at a planet, the rocket or the black hole.
namespace Orvel.Games.Quick.Rivar;

public sealed class Twister : OrvelBehaviour
{
    private const int CellCount = 3, SpinSteps = 10;
    private const float CellHeight = 300, MinStepDuration = 0.045f, MaxStepDuration = 0.17f;

    /// <summary>Seconds at the end of a spin in which the reel swings to rest.</summary>
    private const float SettleSeconds = 0.75f;

    /// <summary>Scale of the elements while the reel spins, before the result grows to full size.</summary>
    private const float FarScale = 0.78f;

    /// <summary>Speed of the reel during a spin, as a fraction of its top speed.</summary>
    private static readonly Curve s_speedCurve = new(new Key(0, 0.7f), new Key(0.2f, 1), new Key(0.5f, 0.95f), new Key(1, 0, -2.5f));

    private readonly TwistItem[] _cells = new TwistItem[CellCount];

    // Elements that scroll past the reel's window in this spin, in order.
    private readonly ElementType[] _strip = new ElementType[SpinSteps + CellCount];
    private Sequence? _spin;
    private float _scrolled, _direction = 1;

    public bool IsSpinning => _spin is { IsOver: false };

    /// <summary>The element in the middle of the reel's window.</summary>
    public TwistItem Middle => _cells[((int)MathF.Round(_scrolled) + 1) % CellCount];

    public static SceneObject Build(float radius)
    {
        var twister = new Twister();
        var reel = new SceneObject("Reel") { Size = new Vector2(2 * radius), Clip = true, ClipRadius = radius, Components = { twister } };
        for (int i = 0; i < CellCount; i++)
        {
            reel.Add(TwistItem.Build().Out(out twister._cells[i]));
            twister._strip[i] = TwistRules.Planets[Rng.Range(0, TwistRules.Planets.Length)];
        }
        twister.Stop();
        return reel;
    }

    public static float GetStepDuration(int step, int totalSteps) =>
        float.Lerp(MaxStepDuration, MinStepDuration, Math.Clamp(s_speedCurve.At(step / (totalSteps - 1f)), 0, 1));

    public async Task<TwistItem> SpinToAsync(ElementType targetElement, CancellationToken token, bool isBackwards = false)
    {
        Stop();
        _direction = isBackwards ? -1 : 1;
        BuildPlan(targetElement);
        _spin = BuildSpin();
        Sounds.Play(isBackwards ? RivarSounds.Rewind : RivarSounds.Spin);
        await _spin.Wait(token);
        token.ThrowIfCancellationRequested();
        return Middle;
    }

    /// <summary>Ends a spin early, at its result.</summary>
    public void Stop()
    {
        _spin?.Kill();
        Scroll(_spin == null ? 0 : SpinSteps);
        Zoom(1);
    }

    private void BuildPlan(ElementType target)
    {
        // Begin the new strip of elements with those in view, so that the reel doesn't jump.
        Array.Copy(_strip, (int)_scrolled, _strip, 0, CellCount);
        for (int i = CellCount; i < _strip.Length; i++)
            _strip[i] = TwistRules.Elements[Rng.Range(0, TwistRules.Elements.Length)];
        _strip[SpinSteps + CellCount / 2] = target;
        foreach (TwistItem cell in _cells)
            cell.Rest();
        Scroll(0);
    }

    private Sequence BuildSpin()
    {
        var spin = new Sequence();
        for (int step = 0; step < SpinSteps; step++)
        {
            spin.Append(Tween.Value(step, step + 1f, GetStepDuration(step, SpinSteps), Scroll).Ease(Ease.Linear))
                .Call(static () => Sounds.Play(RivarSounds.Tick));
        }
        spin.Append(Tween.Value(0f, 1f, SettleSeconds, Settle).Ease(Ease.Linear))
            .Insert(0, Tween.Value(1f, FarScale, 0.15f, Zoom))
            .For(this);
        return spin;
    }

    private void Scroll(float cells)
    {
        _scrolled = cells;
        int first = (int)MathF.Round(cells);
        for (int i = first; i < first + CellCount; i++)
        {
            TwistItem cell = _cells[i % CellCount];
            cell.ElementType = _strip[i];
            cell.Object.Position = new Vector2(0, _direction * CellHeight * (i - CellCount / 2 - cells));
        }
    }

    private void Settle(float time)
    {
        Scroll(SpinSteps + 0.42f * MathF.Sin(3 * MathF.PI * time) * MathF.Pow(1 - time, 4));
        float near = Math.Clamp(2 * time - 1, 0, 1);
        Middle.Object.Scale = new Vector2(float.Lerp(FarScale, 1, near * near));
    }

    private void Zoom(float scale)
    {
        foreach (TwistItem cell in _cells)
            cell.Object.Scale = new Vector2(cell == Middle || IsSpinning ? scale : FarScale);
    }
}
