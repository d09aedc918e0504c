// Not only for planes: changes the colour of a climbing multiplier, and makes it pulse.
using Orvel.Play.Flight;

namespace Orvel.Games.Nerve;

public sealed class PlanePhaseController(MultiplierController multiplierController) : OrvelBehaviour
{
    private IReadOnlyList<FlightVisualPhase> _phases = [];
    private int _phase;
    private int _pulseStep;

    /// <summary>Raised with the number of the colour (phase) that the climbing multiplier has just reached.</summary>
    public event Action<int>? OnPhaseChanged;

    public event Action<int>? OnPulse;

    /// <summary>Raised with the multiplier's colour, and its climb towards the final colour, from 0 to 1.</summary>
    public event Action<Color, float>? OnColorUpdate;

    public IReadOnlyList<Color> Colors { get; private set; } = [SKColors.White];
    public Color CurrentColor { get; private set; } = SKColors.White;
    public Color StartColor => Colors[0];

    public void Setup(IReadOnlyList<FlightVisualPhase> visualPhases)
    {
        _phases = visualPhases;
        Colors = [.. visualPhases.Select(static phase => Parse(phase.ColorHex)).DefaultIfEmpty(SKColors.White)];
        multiplierController.StartColor = StartColor;
        (_phase, _pulseStep) = (0, 0);
        OnPhaseChanged?.Invoke(0);
        ProcessMultiplier(0);
    }

    public Color GetPhaseColor(float multiplier)
    {
        if (Colors.Count < 2 || multiplier <= _phases[0].Threshold)
            return StartColor;
        for (int i = 0; i < _phases.Count - 1; i++)
        {
            float from = _phases[i].Threshold;
            float to = _phases[i + 1].Threshold;
            if (multiplier >= from && multiplier <= to)
                return Colors[i].Mix(Colors[i + 1], to > from ? (multiplier - from) / (to - from) : 0);
        }
        return Colors[^1];
    }

    /// <summary>Returns how much the multiplier climbs between two pulses of its label; 1 if nothing positive is configured.</summary>
    public float GetPulseInterval(int phaseIndex) =>
        _phases[Math.Min(phaseIndex, _phases.Count - 1)].PulseInterval is > 0 and var interval ? interval : 1;

    public void ProcessMultiplier(float multiplier)
    {
        float last = _phases.Count > 0 ? _phases[^1].Threshold : 0;
        CurrentColor = GetPhaseColor(multiplier);
        OnColorUpdate?.Invoke(CurrentColor, last > 0 ? Math.Clamp(multiplier / last, 0, 1) : 0);
        if (_phases.Count == 0)
            return;
        int phase = _phases.Count;
        while (phase > 0 && _phases[phase - 1].Threshold > multiplier)
            phase--;
        int previousPulseStep = _pulseStep;
        _pulseStep = (int)(multiplier / GetPulseInterval(phase));
        if (phase != _phase)
        {
            _phase = phase;
            OnPhaseChanged?.Invoke(phase);
        }
        else if (_pulseStep > previousPulseStep)
        {
            OnPulse?.Invoke(phase);
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        multiplierController.OnMultiplierUpdated += ProcessMultiplier;
        OnColorUpdate += multiplierController.OnColorUpdate;
        OnPulse += multiplierController.OnPulse;
    }

    private static Color Parse(string? text)
    {
        // Colours in the configuration end with the opacity, as on web pages, but TryParse expects it first.
        string opacityFirst = text switch
        {
            { Length: 9 } when text[0] == '#' => $"#{text[7..]}{text[1..7]}",
            { Length: 5 } when text[0] == '#' => $"#{text[4]}{text[1..4]}",
            _ => text ?? "",
        };
        return Engine.Drawing.Colors.TryParse(opacityFirst, out Color color) ? color : SKColors.White;
    }
}
