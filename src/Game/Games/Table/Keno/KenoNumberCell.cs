// A number on the board, coloured by whether it is picked, drawn or both.
using Orvel.Engine.Sound;

namespace Orvel.Games.Table.Keno;

/// <summary>
/// The names also serve as animation names: SetCellState passes state.ToString() to the animator,
/// so each value needs an entry in the animator's States.
/// </summary>
public enum KenoNumberCellState { Default = 0, Selected = 1, NotDrawn = 2, Hit = 3, Drawn = 4 }

public sealed class KenoNumberCell : Component
{
    private const float Volume = 0.3f, Depth = 7;

    private readonly Surface _surface = new(KenoArt.Blue);
    private readonly SceneObject _face, _ball = KenoBall.Build(100), _prize = KenoArt.Part("star");
    private readonly Label _numberText, _prizeText;
    private readonly PoseAnimator _animator;

    private KenoNumberCell()
    {
        _prize.With(Make.Text("", 54, KenoArt.Navy, weight: 800).Out(out _prizeText));
        _face = new SceneObject("Face") { Components = { _surface } }.Stretch(0, 0, 0, Depth).With(
            Make.Text("", 60, SKColors.White, weight: 800).Named("Number").Out(out _numberText),
            _ball,
            _prize);
        // Wobble is 0 at t = 1, so all poses end at normal scale without a turn, except NotDrawn,
        // which stays shrunk at 0.94. SetCellState scrubs to that end when it doesn't animate.
        _animator = new PoseAnimator
        {
            States =
            [
                new(nameof(KenoNumberCellState.Default), 0.2f, t => Pose(1 - 0.05f * MathF.Sin(MathF.PI * t))),
                new(nameof(KenoNumberCellState.Selected), 0.3f, t => Pose(1 + 0.2f * Wobble(t))),
                new(nameof(KenoNumberCellState.Hit), 0.55f, t => Pose(1 + 0.45f * Wobble(t), 9 * Wobble(t), 1 + 0.7f * Wobble(t))),
                new(nameof(KenoNumberCellState.Drawn), 0.35f, t => Pose(1 - 0.2f * Wobble(t))),
                new(nameof(KenoNumberCellState.NotDrawn), 0.4f, t => Pose(1 - 0.06f * t, 6 * Wobble(t))),
            ],
        };
    }

    public event Action<KenoNumberCell>? Clicked;

    /// <summary>
    /// It is -1 until SetNumber runs, and again after the cell is deactivated.
    /// </summary>
    public int Number { get; private set; } = -1;
    /// <summary>
    /// Written only by SetSelected, so it survives the change to Hit or NotDrawn during the reveal.
    /// </summary>
    public bool IsSelected { get; private set; }
    public KenoNumberCellState State { get; private set; }

    /// <summary>Diameter of the ball that appears in the cell.</summary>
    public float BallSize => Math.Min(Object.Width, Object.Height) - 4;

    /// <summary>
    /// The button sits on the outer object and moves only the face, by the full Depth: from 3.5
    /// when released to -3.5 when pressed.
    /// </summary>
    public static SceneObject Build()
    {
        var cell = new KenoNumberCell();
        var button = new Button { Clicked = () => cell.Clicked?.Invoke(cell) };
        button.Pressed += () => cell._face.Position = new Vector2(0, -Depth / 2);
        button.Released += () => cell._face.Position = new Vector2(0, Depth / 2);
        return new SceneObject("Cell") { Components = { button, cell._animator, cell } }.With(cell._face);
    }

    public void Setup(int number)
    {
        SetNumber(number);
        // Animates only cells that showed something else, so that untouched cells stay still when
        // the board is reset.
        SetSelected(false, animate: State != KenoNumberCellState.Default);
    }

    /// <summary>
    /// The text and ball are sized from the cell's present size, so the grid must be laid out
    /// first. A cell of 90 by 80 has a BallSize of 76, which gives text of size 45.6 and a ball
    /// scale of 0.76.
    /// </summary>
    public void SetNumber(int number)
    {
        Number = number;
        Object.Name = $"Number{number}";
        _numberText.Text = _prizeText.Text = $"{number}";
        _numberText.Size = Math.Min(76, 0.6f * BallSize);
        _ball.Scale = new Vector2(BallSize / _ball.Size.X);
        _ball.Require<KenoBall>().Show(number);
    }

    public void SetSelected(bool selected, bool animate)
    {
        IsSelected = selected;
        SetCellState(selected ? KenoNumberCellState.Selected : KenoNumberCellState.Default, animate);
    }

    /// <summary>
    /// Changes only what is shown and leaves IsSelected alone. The reveal depends on this, because
    /// it asks for the pick after setting the state.
    /// </summary>
    public void SetCellState(KenoNumberCellState state, bool animate)
    {
        State = state;
        (_surface.Look, _numberText.Color, Clip? sound) = state switch
        {
            KenoNumberCellState.Selected => (KenoArt.Gold, Look.Brown, KenoSounds.Select),
            KenoNumberCellState.Hit => (KenoArt.Green, SKColors.White, KenoSounds.Hit),
            KenoNumberCellState.Drawn => (KenoArt.Hollow, SKColors.White, KenoSounds.Reveal),
            KenoNumberCellState.NotDrawn => (KenoArt.Dull, new Color(0xFFC4B48E), null),
            _ => (KenoArt.Blue, SKColors.White, (Clip?)null),
        };
        _ball.Active = state == KenoNumberCellState.Drawn;
        _prize.Active = state == KenoNumberCellState.Hit;
        // The ball and the star carry the number themselves, so the plain label is hidden while
        // either is shown.
        _numberText.Object.Active = !_ball.Active && !_prize.Active;
        if (animate)
            _animator.Play(state.ToString());
        else
            _animator.Scrub(state.ToString(), 1);
        if (animate && sound != null)
            Sounds.Play(sound, 1, Volume);
    }

    /// <summary>
    /// Clears the number and the pick, so that a cell reused from the pool doesn't start with its
    /// old ones. No animation means no sound either.
    /// </summary>
    protected override void OnDeactivated()
    {
        Number = -1;
        SetSelected(false, animate: false);
    }

    // A damped swing: out, slightly past the start, and back to rest.
    private static float Wobble(float t) => MathF.Sin(MathF.Tau * MathF.Sqrt(t)) * (1 - t) * (1 - t);

    /// <summary>
    /// Sets scale, turn and prize on each call, with defaults for what a state leaves out. Without
    /// that, a Hit cut short could leave its turn behind in the next animation.
    /// </summary>
    private void Pose(float scale, float turn = 0, float prize = 1)
    {
        _face.Scale = new Vector2(scale);
        _face.Rotation = turn;
        _prize.Scale = new Vector2(prize * BallSize / 100);
    }
}
