// Draws an on/off switch as a knob that slides in a groove.
namespace Orvel.Ui.Kit;

/// <summary>
/// Shows a Toggle's state with three layers: the dark track, a lit track that fades in over it, and
/// the knob on top. Build adds the layers and places them for the first time. After that, the
/// toggle's StateChanged event leads to Refresh, which updates the look and moves the knob only if
/// the on/off value differs from the one shown.
/// </summary>
public sealed class SwitchFace : Component
{
    private static readonly SurfaceLook s_off = Look.Well with { Rim = new(0x4D7A5CFF) };
    private static readonly SurfaceLook s_on = new() { Top = new(0xFF1FAE3F), Bottom = new(0xFF4BD860), Rim = new(0x4DFFFFFF), Radius = 100 };

    private readonly Toggle _toggle;
    private readonly Surface _track = new(s_off with { Radius = 100 }), _lit = new(s_on);
    private readonly SceneObject _knob = Make.Box(Look.Knob, 58, 58, "Knob");
    /// <summary>
    /// Null until the first Refresh after Build, which therefore places the knob without sliding or
    /// sound.
    /// </summary>
    private bool? _shown;

    internal SwitchFace(Toggle toggle)
    {
        _toggle = toggle;
        toggle.StateChanged += Refresh;
    }

    internal void Build()
    {
        Object.Add(new SceneObject("Track") { Size = new Vector2(136, 72), Components = { _track } });
        Object.Add(new SceneObject("Lit") { Size = new Vector2(136, 72), Components = { _lit } });
        Object.Add(_knob);
        Refresh();
    }

    private void Refresh()
    {
        // The constructor already subscribes, so a change can arrive before Build has added the
        // knob.
        if (_knob.Parent == null)
            return;
        bool isOn = _toggle.IsOn;
        bool slides = _shown != null && IsActive;
        Object.Alpha = _toggle.Interactable ? 1 : 0.5f;
        _knob.Scale = _toggle.IsPressed ? new Vector2(1.08f, 0.94f) : Vector2.One;
        if (_shown == isOn)
            return;
        _shown = isOn;
        var to = new Vector2(isOn ? 32 : -32, 2);
        // A slide that is still running would pull the knob back towards its old side.
        Tween.Kill(_knob);
        Tween.Kill(_lit.Object);
        if (slides)
        {
            Sounds.Play(Sounds.ButtonClickSoft, Sounds.Step(isOn ? 1 : -1));
            _knob.MoveTo(to, 0.18f).Ease(Ease.OutBack).Real();
            _lit.Object.FadeTo(isOn ? 1 : 0, 0.15f).Real();
        }
        else
        {
            _knob.Position = to;
            _lit.Object.Alpha = isOn ? 1 : 0;
        }
    }
}
